// What the celebration of a champ's new grade and its pages are made of.

#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Widgets.h"
#include "game/character/carousel/ChampWindow.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/inventory/champ/levelup/ChampStatReward.h"
#include "game/inventory/champ/levelup/CharacterUpgradeRewardFlowHandler.h"
#include "game/inventory/champ/levelup/CharacterUpgradeView.h"
#include "game/inventory/champ/levelup/GearSlotUnlockPage.h"
#include "game/rewards/Glitter.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"

namespace character {

using rewards::MarqueeRewardPage;

namespace {

// What sets one reward page apart from another. Rows times cards in a row is the room it has: 2
// rows of 3 give 6 cards.
struct PageLook {
    const char* title;
    int rows;
    size_t cardsInARow;
    Vec2 cardSize;
};

// Makes the pattern card of a page. It is inactive, so the pattern itself does not show among the
// rewards, and its image lets touches through to the button behind the pages.
SceneObject& Card(SceneObject& page) {
    SceneObject& card = Column(page, {.gap = 6, .inset = 16, .color = Tone::Back(), .align = Align::Center});
    card.Get<Image>()->catchesTouches = false;
    card.Get<LayoutGroup>()->childAlignment = Align::Center;
    card.SetActive(false);
    return card;
}

// Gives back the same label, so that it can wrap the making of one.
Ref<Label> Middle(const Ref<Label>& label) {
    label->alignment = Align::Center;
    return label;
}

// Builds a page in the order in which it is seen: title, rows, then what fill adds. A text that
// fill writes into the column therefore stands below the cards. Page must be a kind of
// MarqueeRewardPage, and it starts inactive because all pages share one holder.
template <class Page>
Ref<MarqueeRewardPage> MakeRewardPage(SceneObject& holder, const PageLook& look,
                                      const std::function<void(Page&, SceneObject&)>& fill) {
    SceneObject& column = Stretch(Column(holder, {.gap = 16, .align = Align::Center}));
    column.name = look.title;
    column.Get<LayoutGroup>()->childAlignment = Align::Center;
    column.SetActive(false);
    return column.Add<Page>([&](Page& page) {
        Middle(WriteLine(column, look.title, Large + 4));
        for (int i = 0; i < look.rows; ++i) {
            // The rows belong to the column; the page keeps only pointers to them. They start
            // inactive, so an unused row takes up no space.
            page.rewardRowsTransform.push_back(&Row(column, {.gap = 16, .align = Align::Center}));
            page.rewardRowsTransform.back()->SetActive(false);
        }
        page.maxRewardsPerRow = look.cardsInARow;
        page.shouldSetRewardSize = true;
        page.rewardSize = look.cardSize;
        fill(page, column);
    });
}

void FillStatPage(MarqueeRewardPage& page, SceneObject& column) {
    SceneObject& card = Card(column);
    // The tile sits on the card itself, so the page's pattern is the card with all its parts. Both
    // texts start empty, as they depend on the stat.
    page.rewardToInstantiate = card.Add<ChampStatReward>([&](ChampStatReward& tile) {
        tile.statIcon = Icon(Centered(card), "muscle", 64);
        tile.effectedStatText = Middle(WriteLine(card, "", Large, Tone::Gold()));
        tile.statNameText = Middle(WriteLine(card, "", Small));
    });
}

void FillGearSlotPage(GearSlotUnlockPage& page, SceneObject& column) {
    SceneObject& card = Card(column);
    page.rewardToInstantiate = card.Add<GearSlotUnlockReward>(
        [&](GearSlotUnlockReward& tile) { tile.unlockedSlotImage = Icon(Centered(card), "backpack", 130); });
    // Written into the column and not the card: one text serves the page, however many slots it
    // shows.
    page.unlockedSlotText = Middle(WriteLine(column, "", Normal, Tone::Gold()));
}

void FillRecruitPage(MarqueeRewardPage& page, SceneObject& column) {
    SceneObject& card = Card(column);
    Icon(Centered(card), "recruit_pass", 130);
    // A fixed text, so this tile has no parts to be filled in, unlike those of the other pages.
    Middle(WriteLine(card, "1 more recruit", Small));
    page.rewardToInstantiate = card.Add<ChampUpgradeRecruitSlotReward>();
}

void FillPager(CharacterUpgradeRewardFlowHandler& pager, SceneObject& root) {
    // Made first, so that it lies behind everything else and the buttons made later get their taps
    // before it.
    pager.tappableBgButton = Cover(root, Tone::None, "Background")->Owner().Add<Button>();
    SceneObject& safe = SafeColumn(root);
    // Keeps its {0} until the grade is known.
    pager.gradeText = Middle(WriteLine(safe, "GRADE {0}", Title + 20, Tone::Gold()));
    pager.characterGradesInfo = CharacterGradesInfo::Make(safe, 72);
    pager.characterGradesInfo->shouldPlayGradeUpgradeAnimation = true;
    // Takes up the free height, which pushes the pages and buttons down and leaves the middle open
    // for the champ.
    Spacer(safe);
    // As wide as the screen, below the champ.
    SceneObject& room = FixSize(MakeWidget<Rect>("Room", safe)->Owner(), {-1, 440});
    // All three pages stretch over this one area, on top of each other, so they are meant to be
    // seen one at a time.
    SceneObject& holder = Stretch(MakeWidget<Rect>("Pages", room)->Owner());
    pager.rewardsHolder = &holder;
    pager.marqueeChampStatsRewardPageTemplate =
        MakeRewardPage<MarqueeRewardPage>(holder, {"STRONGER", 2, 3, {210, 166}}, FillStatPage);
    pager.marqueeGearSlotUnlockRewardPageTemplate =
        MakeRewardPage<GearSlotUnlockPage>(holder, {"NEW GEAR SLOT", 1, 3, {210, 200}}, FillGearSlotPage);
    pager.marqueeRecruitSlotRewardPageTemplate =
        MakeRewardPage<MarqueeRewardPage>(holder, {"NEW RECRUIT SLOT", 1, 2, {280, 220}}, FillRecruitPage);

    // The fixed height keeps the layout above in place when a button is shown or hidden.
    SceneObject& buttons = FixSize(Centered(safe), {-1, 120});
    pager.seeRewardsButton = FixSize(Tappable(buttons, "SEE REWARDS", Tone::Gold()), {420, -1});
    pager.continueButton = FixSize(Tappable(buttons, "CONTINUE", Tone::Good()), {420, -1});
}

void FillView(CharacterUpgradeView& view, SceneObject& root) {
    // Made before the stage so that it is drawn behind the champ. Its canvas group lets the
    // backdrop fade without him.
    SceneObject& sky = Stretch(MakeWidget<Rect>("Sky", root)->Owner());
    view.backgroundCanvasGroup = sky.Add<CanvasGroup>();
    PageGround(sky);
    rewards::Celebration(sky, 0.6f);
    auto stage = MakeWidget<Rect>("Stage", root);
    // The champ gets the band from 38% to 84% of the height: on a screen 2000 high, from 760 to
    // 1680. The zero offsets make the anchors alone decide.
    stage->anchorMin = {0, 0.38f};
    stage->anchorMax = {1, 0.84f};
    stage->SetOffsets({0, 0}, {0, 0});
    view.champWindow = story::ChampWindow::Make(stage->Owner(), 0.5f, {.pixelsHigh = 900, .turn = 0});
    view.characterSpawner = story::ChampWindow::AddSpawner(root);
    view.audio = root.Add<CharacterUpgradeAudioPlayer>();
}

// Registers a builder, not a layer: nothing is made until the template is asked for. The names are
// captured as bare pointers, so they must be constants that live as long as the program.
template <class View>
void RegisterLayer(const char* address, const char* name, int order, void (*fill)(View&, SceneObject&)) {
    Templates::Register(address, [=] {
        // Lives until the builder returns and tints what is made meanwhile, so it has to stand
        // before the first widget.
        AreaHue hue(inventory::CollectionHue::Champs);
        SceneObject& root = MakeLayer(name, order);
        root.Add<View>([&](View& view) { fill(view, root); });
        return Ref<SceneObject>(&root);
    });
}

}

void CharacterUpgradeView::Register() {
    RegisterLayer(Template, "ChampUpgraded", SortingOrder::FeaturePopup + 1, FillView);
}

// One order above the champ's layer, so that the grade, the pages and the buttons lie over him.
void CharacterUpgradeRewardFlowHandler::Register() {
    RegisterLayer(Template, "ChampUpgradePages", SortingOrder::FeaturePopup + 2, FillPager);
}

}
