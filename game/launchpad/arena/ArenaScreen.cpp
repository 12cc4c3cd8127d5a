/*
 * Builds the arena's page out of widgets and ties the arena to the contest tab and to the event
 * locks. `MakeArena` makes the page and its coordinator; `MakeGallery` tunes the gallery and gives
 * it a card template, arrows and dots. The card's parts are made by small functions that fill the
 * fields of `ArenaItemView`, and some need what an earlier one has set. `RegisterArena` can run
 * before the page exists, because its tab hooks look for the coordinator at each call.
 */
#include "game/launchpad/arena/ArenaScreen.h"

#include "engine/physics/TouchArea.h"
#include "engine/render/Material.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Widgets.h"

#include "game/challenges/UserChallengeUseCase.h"
#include "game/launchpad/arena/ArenaBattleUseCase.h"
#include "game/launchpad/arena/ArenaItemView.h"
#include "game/launchpad/arena/ArenaUIHandler.h"
#include "game/launchpad/contest/ContestTab.h"
#include "game/launchpad/contest/EventUnlockHandler.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/OwnLayer.h"
#include "game/ui/theme/CurveGradient.h"

namespace launchpad {

using gameContent::RewardType;

namespace {

// The card template, the gallery object and the gallery's item size all take `CardSize`, so a
// change here keeps them in step.
constexpr Vec2 CardSize{520, 740}, Middle{0.5f, 0.5f};
constexpr float RewardIconSize = 72, StatusHeight = 190;
constexpr Color Glass{0, 0, 0, 0.35f};

// A kind that isn't listed gets no entry in the gallery, and the cards and the tooltip leave it
// out. A multiplier may share its picture with the plain reward; the factor written on the icon
// tells them apart.
constexpr std::pair<RewardType, const char*> RewardPictures[] = {{RewardType::Coin, "coin"},
                                                                 {RewardType::Ticket, "ticket"},
                                                                 {RewardType::DepositCurrency, "cash"},
                                                                 {RewardType::BonusCurrency, "money_bag"},
                                                                 {RewardType::AbsoluteXP, "star"},
                                                                 {RewardType::XPMultiplier, "star"},
                                                                 {RewardType::VirtualCurrencyMultiplier, "coin"}};

/// A button that moves the gallery by so many cards.
class PageArrow : public Component {
public:
    Ref<ArenaUIHandler> gallery;
    // -1 for the left arrow and 1 for the right one.
    int step = 0;

    void Turn() { gallery->OnNavigationButtonsClick(step); }
};

SceneObject& Holder(const char* name, SceneObject& parent) { return MakeWidget<Rect>(name, parent)->Owner(); }

Ref<Label> WriteFactor(const Ref<Image>& icon) {
    // Lies over the whole icon and stays empty until a multiplier puts its factor there.
    Ref<Label> factor = Write(icon->Owner(), "", Normal, Tone::Ink());
    factor->bold = true;
    factor->alignment = Align::Center;
    Stretch(factor->Owner());
    return factor;
}

ArenaItemView::CurrencyIcons MakeCurrencyIcons(SceneObject& row) {
    ArenaItemView::CurrencyIcons icons{Icon(row, "coin"), Icon(row, "ticket"), Icon(row, "icon_qel")};
    // A row has the icons of all three currencies, and they start hidden. `ShowIcons` later
    // switches on those that fit the event.
    for (const auto& icon : {icons.coin, icons.ticket, icons.crypto}) icon->Owner().SetActive(false);
    return icons;
}

Ref<ArenaRewardsTooltip> MakeTooltip(SceneObject& card, ArenaUIHandler& gallery) {
    SceneObject& root = Pin(Holder("Tooltip", card), {0.5f, 0}, {0, 0}, {0, 385});
    // Switched off before the component is added, so that its countdown doesn't run until `Show`.
    root.SetActive(false);
    return root.Add<ArenaRewardsTooltip>([&](ArenaRewardsTooltip& tooltip) {
        SceneObject& box = Row(root, {.gap = 8, .color = Tone::Text(), .align = Align::Center});
        // Here the box is its own row, so both fields point to the same rectangle.
        tooltip.layout = tooltip.rewardLayout = Pin(box, {0.5f, 0}, {400, 110}, {30, 0}).Get<Rect>();
        Ref<Image> arrow = MakeWidget<Image>("Arrow", box);
        arrow->color = Tone::Text();
        // A square turned by 45 degrees. It sits on the box's lower edge in the box's own colour,
        // so that its lower half shows as the pointer.
        arrow->Place().SetLocalEuler({0, 0, 45});
        tooltip.downArrow = Pin(arrow->Owner(), {0.5f, 0}, {24, 24}, {130, -12}).Get<Rect>();
        tooltip.downArrow->MovePivot(Middle);
        // As many as `Populate` fills; with fewer its `at` would throw.
        for (int i = 0; i < 2; ++i) {
            Ref<Image> icon = Icon(box, "", 52);
            tooltip.toolTipWidgets.push_back({icon, WriteLine(box, "", Large, Tone::Ink()), WriteFactor(icon)});
        }
        // `FillWidget` asks the gallery for the picture and the size of each kind of reward.
        tooltip.arenaUIHandler = &gallery;
    });
}

void MakeReward(ArenaItemView& view, SceneObject& slot) {
    SceneObject& widget = Pin(Holder("Reward", slot), Middle, {120, 120});
    view.rewardWidget = widget.Get<Rect>();
    view.rewardIcon = Icon(widget, "");
    Pin(view.rewardIcon->Owner(), {0.5f, 1}, Vec2(RewardIconSize));
    view.rewardFactor = WriteFactor(view.rewardIcon);
    view.rewardAmount = WriteLine(widget, "", Normal, Tone::Gold());
    view.rewardAmount->alignment = Align::Center;
    Pin(view.rewardAmount->Owner(), {0.5f, 0}, {120, 44});

    // Shares the slot with the single reward above; `SetRewards` shows at most one of the two.
    Ref<Button> box = IconButton(slot, "gift", Tone::Quiet());
    view.rewardBox = &Pin(box->Owner(), Middle, {104, 104});
    view.rewardBox->name = "RewardBox";
    // The tooltip has to exist by now, so `MakeCardTemplate` makes it before the status.
    box->onClick.Bind(view.rewardTooltip, &ArenaRewardsTooltip::Show);
}

/// The progress, or in its place the lock.
void MakeStatus(ArenaItemView& view, SceneObject& status) {
    // This row and the lock's row below both fill the whole status area, and `UpdateLockWidgets`
    // shows one of them at a time.
    SceneObject& holder = Stretch(Row(status, {.gap = 24, .inset = 20, .color = Glass}));
    view.progressBarHolder = &holder;
    SceneObject& wins = Grow(Column(holder));
    SceneObject& line = Row(wins);
    Grow(Write(line, "Wins"));
    view.progressCount = Write(line, "", Large);
    view.progressBar = ProgressBar(wins, Tone::Text());
    view.progressBar->fill->Owner().Add<CurveGradient>();
    MakeReward(view, FixSize(Holder("Slot", holder), {120, 120}));

    SceneObject& lock = Stretch(Row(status, {.color = Glass, .align = Align::Center}));
    view.lockPanel = &lock;
    // `ArenaItemView::Initialize` looks for an `EventUnlockHandler` in this panel, so one has to
    // be in place before a card is set up.
    MakeLockRows(lock);
}

void MakeEntry(ArenaItemView& view, SceneObject& column) {
    SceneObject& prize = Centered(column);
    Write(prize, "Each win pays");
    view.prizeIcons = MakeCurrencyIcons(prize);
    view.prize = WriteLine(prize, "", Large, Tone::Gold());

    SceneObject& buttons = Row(column);
    SignButton(buttons, "?", Tone::Quiet())->onClick.Bind(Ref(&view), &ArenaItemView::InfoButtonPressed);
    // A row and not a ready-made button, because it holds a word, the currency icons and the fee.
    // Locking the card makes the whole row untouchable.
    SceneObject& play = Grow(Row(buttons, {.inset = 22, .color = Tone::Good(), .align = Align::Center}));
    view.entryButtonParent = MakeTappable(play);
    view.entryButtonParent->onClick.Bind(Ref(&view), &ArenaItemView::OnPlayButtonClicked);
    Write(play, "PLAY", Large);
    view.feeIcons = MakeCurrencyIcons(play);
    view.entryFee = WriteLine(play, "", Large);
}

SceneObject& MakeCardTemplate(ArenaUIHandler& gallery, SceneObject& parent) {
    SceneObject& card = Column(parent, {.gap = 16, .inset = 24, .align = Align::Center});
    card.name = "ArenaCard";
    // The template itself isn't seen. It is switched off before the view is added, when there is
    // no event to show yet.
    card.SetActive(false);
    Pin(card, Middle, CardSize);
    Ref<ArenaItemView> view = card.Add<ArenaItemView>();
    view->background = card.Add<Image>();
    view->text = WriteLine(card, "", Title);
    SceneObject& art = Grow(Holder("Art", card));
    view->tourIcon = Icon(art, "");
    // Without a size for now; `Initialize` gives it the size of the arena's icon.
    Pin(view->tourIcon->Owner(), Middle, {0, 0});
    // `Pill` hands back an inner part, so its parent is what has to be placed, shown and hidden.
    SceneObject& done = *Pill(art, "<sprite=trophy> Completed", Tone::Gold(), Large)->Owner().Parent();
    view->progressCompletedPanel = &Pin(done, {0.5f, 0}, {340, 76});
    // These turn grey while the card is locked; the texts and the button don't.
    view->itemsForLockEffect = {view->background, view->tourIcon};
    view->rewardTooltip = MakeTooltip(card, gallery);
    MakeStatus(*view, FixSize(Holder("Status", card), {-1, StatusHeight}));
    MakeEntry(*view, card);
    // The tooltip was made before the status and the entry, which would cover it. As the last
    // child it is drawn above them.
    view->rewardTooltip->Owner().SetAsLastSibling();
    return card;
}

Ref<PaginationManager> MakeDots(SceneObject& parent) {
    SceneObject& row = FixSize(Holder("Dots", parent), {-1, 24});
    SceneObject& dot = Pin(Holder("Dot", row), Middle, {20, 20});
    // The dot, too, is just a template for the pagination and isn't shown itself.
    dot.SetActive(false);
    // Both looks fill the same dot, one for a page that isn't chosen and one for the page that is.
    auto look = [&](Color color) { return &Stretch(RoundGround(Holder("Look", dot), color)->Owner()); };
    dot.Add<PaginationBullet>([&](PaginationBullet& bullet) {
        bullet.normal = look(Tone::Quiet());
        bullet.selected = look(Tone::Gold());
    });
    return row.Add<PaginationManager>([&](PaginationManager& dots) {
        dots.itemTemplate = &dot;
        dots.itemsContainer = &Holder("Container", row);
        dots.spaceBetweenItems = 14;
    });
}

/// Its place stays when it is hidden.
Ref<SceneObject> MakeArrow(ArenaUIHandler& gallery, SceneObject& row, const char* sign, int step) {
    Ref<Button> button = SignButton(FixSize(Holder("Place", row), Vec2(Touchable)), sign, Tone::Quiet());
    auto arrow = button->Owner().Add<PageArrow>([&](PageArrow& made) { made.gallery = &gallery, made.step = step; });
    button->onClick.Bind(arrow, &PageArrow::Turn);
    // The button is handed out and not its holder, so that hiding it leaves the holder's room in
    // the row.
    return &Stretch(button->Owner());
}

void MakeIndicators(ArenaUIHandler& gallery, SceneObject& body) {
    SceneObject& row = Centered(body);
    // The row places its children in the order in which they are made: left arrow, title with
    // dots, right arrow.
    gallery.leftArrowImage = MakeArrow(gallery, row, "←", -1);
    SceneObject& middle = FixSize(Column(row, {.gap = 4, .align = Align::Center}), {260, -1});
    gallery.levelTitleFormat = LevelTitleFormat::NumberAndCount;
    gallery.txtLevelTitle = Write(middle, "");
    gallery.indicatorType = IndicatorType::Pagination;
    gallery.pagination = MakeDots(middle);
    gallery.rightArrowImage = MakeArrow(gallery, row, "→", 1);
}

void Tune(ArenaUIHandler& gallery) {
    gallery.itemsWidth = CardSize.x;
    gallery.itemsHeight = CardSize.y;
    gallery.spaceBetweenItems = 36;
    // With `linearColor` the cards are tinted by the linear value that `UpdateProgress` gets, and
    // they grow darker towards the end colour below.
    gallery.hasScaleTransition = gallery.linearScale = gallery.hasColorTransition = gallery.linearColor = true;
    gallery.transitionColorEnd = {0.55f, 0.55f, 0.6f, 1};
    gallery.moveThreshold = 16;
    gallery.normalAnimateSpeed = 16;
    // One material for the whole gallery; the cards borrow it while they are locked.
    gallery.grayScaleMaterial = std::make_shared<Material>("GrayScale");
    // `SetRewards` and the tooltip look their rewards up in this list, so it has to be filled
    // before a card is drawn.
    for (auto [type, picture] : RewardPictures)
        gallery.seasonRewardTypes.push_back({type, NamedPicture(picture), Vec2(RewardIconSize)});
}

Ref<ArenaUIHandler> MakeGallery(SceneObject& body) {
    SceneObject& window = Grow(Holder("Window", body));
    // The window takes the free room of the page, and its mask cuts off the cards that reach
    // beyond it.
    window.Add<Mask>();
    // The gallery is as large as one card and stands in the middle; the neighbours lie outside it
    // but still within the window.
    SceneObject& object = Pin(Holder("Gallery", window), Middle, CardSize);
    object.Add<TouchArea>();
    return object.Add<ArenaUIHandler>([&](ArenaUIHandler& gallery) {
        Tune(gallery);
        gallery.galleryChild = &Holder("Strip", object);
        gallery.itemsContainer = &Holder("Cards", *gallery.galleryChild);
        gallery.itemTemplate = &MakeCardTemplate(gallery, object);
        MakeIndicators(gallery, body);
    });
}

}

void RegisterArena() {
    using challenges::UserChallengeUseCase;
    using Flow = ArenaFlowCordinator;
    ArenaBattleUseCase::Register();
    // Asking has an effect as well: it fetches the events and the season that `Show` builds its
    // cards from. Until `MakeArena` has made a coordinator, the answer is no.
    ContestTab::IsArenaAvailable->Add(+[] { return *Flow::Instance && Flow::Instance->IsArenaChallengeAvailable(); });
    ContestTab::OnArenaWanted->Add(+[] {
        // The empty id leaves the gallery on the card where it stands.
        if (*Flow::Instance && Flow::Instance->IsArenaChallengeAvailable()) Flow::Instance->Show("");
    });
    // Lets an event be locked behind progress in an arena. Without arena data, or for a challenge
    // that isn't found, the count is 0.
    EventLockType::ArenaWins->Add(+[](const std::string& eventName) {
        const auto& arena = UserChallengeUseCase::Instance()->UserArenaData();
        const auto* progress = arena ? arena->FindSeasonChallenge(eventName) : nullptr;
        return progress ? static_cast<int>(progress->parameterProgressValue) : 0;
    });
    // Passes each change on, so that whoever listens to the lock type can count the wins again.
    UserChallengeUseCase::Instance()->OnArenaProgressUpdated.Add(+[] { (*EventLockType::OnArenaProgressUpdated)(); });
}

Ref<ArenaFlowCordinator> MakeArena(LobbyPage& page) {
    LobbyPage arena = MakeLobbyPage(page.root, "Arena");
    // Off until the coordinator's opening routine switches it on as one of its `enableObjects`.
    OwnLayer(arena.root).SetActive(false);
    SetVisible(arena.ground, false);
    SceneObject& header = Row(arena.body, {.gap = 16});
    Ref<Button> close = SignButton(header, "‹", Tone::Quiet());
    Write(header, "Arena", Title);
    // The coordinator stands beside the arena's page and not in it, because that page is switched
    // off while the arena is closed.
    return Holder("ArenaFlow", page.root).Add<ArenaFlowCordinator>([&](ArenaFlowCordinator& flow) {
        flow.arenaUIHandler = MakeGallery(arena.body);
        flow.enableObjects = {&arena.root};
        // Just the lobby page's body is hidden. Its root has to stay on, since the arena and the
        // coordinator hang below it.
        flow.disableObjects = {&page.body};
        close->onClick.Bind(Ref(&flow), &ArenaFlowCordinator::Hide);
    });
}

}
