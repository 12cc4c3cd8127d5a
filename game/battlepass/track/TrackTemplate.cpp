// What the track looks like.

#include "engine/ui/Widgets.h"
#include "game/battlepass/track/MilestoneHandler.h"
#include "game/ui/build/Build.h"

namespace battlepass {

namespace {

// Cells are lower than their row by a gap above and one below, 2 * 7 = 14 in all.
constexpr float NumberSize = 64, RewardSize = 124, CellGap = 7;

Color PremiumGround() { return Color{0.42f, 0.31f, 0.1f}; }

// A coloured ground as large as the cell. It lets touches through, so that it can't swallow a tap
// meant for the claim button or the list.
Ref<SceneObject> Layer(SceneObject& cell, const char* name, Color color) {
    SceneObject& layer = Stretch(MakeWidget<Rect>(name, cell)->Owner());
    RoundGround(layer, color)->catchesTouches = false;
    return &layer;
}

// Builds the parts that both kinds of cell share. The order of the calls matters: the two grounds
// are added before the reward, and the veil after everything else.
template <class Cell>
Ref<Cell> MakeCell(SceneObject& row, const char* name, Color ground) {
    SceneObject& box = FixSize(Share(Row(row, {.gap = 8, .inset = 12, .align = Align::Center})),
                               {-1, MilestoneContainer::Height - 2 * CellGap});
    box.name = name;
    auto view = box.Add<Cell>();
    view->rewardCanvasGroup = box.Add<CanvasGroup>();
    view->lockedBG = Layer(box, "Locked", ground.WithAlpha(0.55f));
    view->UnlockedBG = Layer(box, "Unlocked", ground);
    // A holder and not the picture itself: hiding it hides the whole reward view made inside it.
    view->rewardImage = &Row(box);
    view->challengeRewardView = challenges::ChallengeRewardView::Make(*view->rewardImage, RewardSize);
    Ref<Button> claim = Tappable(box, "CLAIM", Tone::Good());
    // Bound through the base class, so one handler serves free and premium cells alike.
    claim->onClick.Bind(Ref<MilestoneUIBase>(view), &MilestoneUIBase::OnRewardClaimed);
    view->claimButtonParent = &claim->Owner();
    view->rewardClaimedTick = &Icon(box, "tick", 56)->Owner();
    view->fullCardLockedBG = Layer(box, "Veil", Tone::Back().WithAlpha(0.3f));
    return view;
}

// Adds what only the premium cell has. The tap on the offer belongs to the cover, so hiding
// `premiumLockedBGParent` takes away the offer together with the look.
void AddPremiumLock(PremiumMilestoneUI& cell) {
    cell.lockParent = &Icon(cell.Owner(), "lock", 56)->Owner();
    cell.premiumLockedBGParent = &Cover(cell.Owner(), Tone::None, "Offer")->Owner();
    MakeTappable(*cell.premiumLockedBGParent)
        ->onClick.Bind(Ref(&cell), &PremiumMilestoneUI::OnLockedPremiumRewardClicked);
}

// The piece of the vertical line that belongs to one row. It fills from the top down, in the
// direction in which the rows follow each other.
Ref<Slider> MakeLine(SceneObject& row) {
    Ref<Slider> line = ProgressBar(row, Tone::Gold());
    line->direction = Slider::Direction::TopToBottom;
    // Pinned 12 wide and 0 high at the centre, then anchored from 0 to 1 vertically, so that its
    // height is exactly that of the row.
    Rect& rect = *Pin(line->Owner(), {0.5f, 0.5f}, {12, 0}).Get<Rect>();
    rect.anchorMin.y = 0;
    rect.anchorMax.y = 1;
    // Plain rectangles without a sprite have straight ends. As the list has no gap between its
    // rows, their lines join into one.
    for (const auto& piece : line->Owner().GetAllInChildren<Image>(true)) {
        piece->sprite = nullptr;
        piece->type = Image::Type::Simple;
    }
    return line;
}

// Fills the template from which the list makes its rows: the free cell, the number, the premium
// cell.
void FillRow(SceneObject& row) {
    row.name = MilestoneHandler::MILESTONE_TEMPLATE;
    row.Add<MilestoneContainer>([&](MilestoneContainer& view) {
        view.completedColor = Tone::Gold();
        view.incompleteColor = Tone::Dim();
        // Made before the cells, so that the number's disc lies over the line.
        view.progressBar = MakeLine(row);
        SceneObject& cells = Stretch(Row(row));
        view.cells = cells.Get<Rect>();
        view.freeMilestoneUI = MakeCell<FreeMilestoneUI>(cells, "Free", Tone::Quiet());
        SceneObject& disc = FixSize(Row(cells, {.color = Tone::Card(), .align = Align::Center}), Vec2(NumberSize));
        view.milestoneNumText = WriteLine(disc, "", Normal + 4);
        view.milestoneNumText->bold = true;
        view.premiumMilestoneUI = MakeCell<PremiumMilestoneUI>(cells, "Premium", PremiumGround());
        AddPremiumLock(*view.premiumMilestoneUI);
    });
}

// Builds the bar once, hidden until the track has something to show in it. It needs
// `parentToInstantiate` to be set.
void MakeBar(MilestoneHandler& track) {
    SceneObject& box = Row(*track.parentToInstantiate, {.inset = 12, .color = Tone::Accent(), .align = Align::Center});
    box.name = "Progression";
    box.SetActive(false);
    // Hangs from the top edge of the content and spans its width. With the pivot at half its
    // height, a position given to the bar is that of its middle.
    Rect& rect = *Pin(box, {0.5f, 1}, {0, HorizontalProgressionUI::Height}).Get<Rect>();
    rect.anchorMin.x = 0;
    rect.anchorMax.x = 1;
    rect.pivot.y = 0.5f;
    track.horizontalProgressionBar = box.Add<HorizontalProgressionUI>([&](HorizontalProgressionUI& bar) {
        bar.horizontalBarParent = box.Get<Rect>();
        // The points and the skip button have a parent of their own, so they can be hidden while
        // the offer of the pass stays.
        SceneObject& points = Grow(Row(box, {.gap = 8}));
        bar.spProgressionParent = &points;
        Icon(points, "trophy", 48);
        bar.seasonPointsText = Grow(WriteLine(points, "", Normal + 4));
        bar.seasonPointsText->bold = true;

        Ref<Button> skip = Tappable(points, "SKIP", Tone::Card());
        bar.purchasePriceIcon = Icon(skip->Owner(), "", 36);
        bar.nextMilestoneCostText = Write(skip->Owner(), "", Small + 2);
        bar.nextMilestoneCostText->wrapping = false;
        skip->onClick.Bind(Ref(&bar), &HorizontalProgressionUI::OnMilestoneBuyClicked);
        // The button comes before the box around it, as its width changes with the price and the
        // box is laid out from it.
        bar.rectTransformToRebuild = {&skip->Owner(), &box};

        Ref<Button> buy = Tappable(box, "GET PASS", Tone::Gold());
        buy->onClick.Bind(Ref(&bar), &HorizontalProgressionUI::OnBuyPassClicked);
        // The track keeps the button as well, because it decides whether the pass is still on
        // offer.
        track.buyButton = &buy->Owner();
    });
}

void MakeHeadings(SceneObject& column) {
    // Leaves 64 + 24 = 88 between the headings, room for the column of numbers below.
    SceneObject& row = Row(column, {.gap = NumberSize + 24});
    // The first pair spells out its type, which lets the second be written in bare braces.
    for (auto [text, color] : {std::pair("FREE", Tone::Dim()), {"<sprite=crown> PREMIUM", Tone::Gold()}}) {
        Ref<Label> heading = Share(WriteLine(row, text, Normal, color));
        heading->alignment = Align::Center;
        heading->bold = true;
    }
}

}

Ref<MilestoneHandler> MilestoneHandler::Make(SceneObject& column) {
    MakeHeadings(column);
    auto list = LongList(column, {.itemHeight = MilestoneContainer::Height, .item = {}, .gap = 0}, FillRow);
    // The handler lives on the list's own object. The bar is made last, since it goes into the
    // scrolled content and so moves with the rows.
    return list->Owner().Add<MilestoneHandler>([&](MilestoneHandler& track) {
        track.loopGridView = list;
        track.milestoneContainerTemplate = list->templates.front()->Get<MilestoneContainer>();
        track.parentToInstantiate = &list->scroll->content->Owner();
        MakeBar(track);
    });
}

}
