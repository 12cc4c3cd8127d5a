/*
 * Builds in code the pager for a loot box's contents, with a page for each kind of reward. The
 * table of looks gives each page its title, its grid and the function that makes its card, and
 * FillPager turns each entry into a page under one holder. A page gets its rows and a single card
 * as the pattern for its rewards; pages, rows and cards all start inactive. On gear and champ
 * cards a shared caption fills in the rarity and the stars once it is given an item. Nothing is
 * built until the registered function runs.
 */
#include "game/inventory/rewards/PageTemplates.h"

#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Widgets.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/gear/GearSlotsIconConfig.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/inventory/gear/CharacterGearCollection.h"
#include "game/inventory/gear/GearRewardsInfo.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/chest/ChestTemplate.h"
#include "game/rewards/pages/LootboxChampReward.h"
#include "game/rewards/pages/LootboxCurrencyReward.h"
#include "game/rewards/pages/LootboxGearReward.h"
#include "game/rewards/pages/LootboxRecruitPassReward.h"
#include "game/rewards/pages/LootboxRewardsHandler.h"
#include "game/ui/build/Build.h"

namespace rewards {

using character::CharacterModelUtility;
using Kind = LootBoxPage::Kind;

namespace {

/// From common to legendary.
constexpr Color RarityColors[] = {{0.75f, 0.80f, 0.88f, 1},
                                  {0.40f, 0.88f, 0.50f, 1},
                                  {0.35f, 0.68f, 1, 1},
                                  {0.82f, 0.52f, 1, 1},
                                  {1, 0.78f, 0.22f, 1}};

/// An item's rarity and its grade in stars. Of gear also its name, its set, its abilities, and its slot's picture until
/// its own has come; of a champ his tier.
class ItemCaption : public Component, public IGearView, public IChampView {
public:
    Ref<Label> name, rarity, stars;
    Ref<Image> picture;
    // This and the abilities are set on a gear card only. On a champ's card they stay null, and
    // ShowChamp doesn't touch them.
    Ref<inventory::CharacterGearCollection> set;
    Ref<inventory::GearRewardsInfo> abilities;
    // Set on a champ's card only, so ShowGear must leave it alone.
    Ref<character::CharacterLevelInfoView> tier;

    void ShowGear(const std::shared_ptr<gear::GearModelInfoData>& gear, int maxGradeCount) override {
        name->text = gear->GetDisplayName(true);
        // If the slot has no shared icon, the picture keeps the one the card was built with.
        if (auto icon = inventory::GearSlotsIconConfig::SharedIcon(gear->SubType)) picture->sprite = icon;
        set->Owner().SetActive(!gear->SetId.empty());
        set->SetGearCollectionImage(*gear);
        abilities->Initialize(gear, nullptr);
        // A grade below 1 is raised to 1, so a piece shows at least one full star.
        Show(CharacterModelUtility::GetRarityAsInt(*gear), std::max(gear->Grade, 1), maxGradeCount);
    }
    void ShowChamp(const character::Item& champ) override {
        Show(CharacterModelUtility::GetRarityAsInt(*champ), champ->GetCurrentGrade(false), champ->GetMaximumGrade());
        tier->Show(champ, false, true);
    }

private:
    void Show(int rank, int grade, int grades) {
        constexpr int MostStars = 10;
        // A negative rank leaves the rarity line empty, as it was built. Otherwise the rank is an
        // index into the five colours and must lie between 0 and 4.
        if (rank >= 0) {
            rarity->text = EnumName(gameContent::RewardRarity(rank));
            rarity->color = RarityColors[rank];
        }
        // Grade 2 of 5 gives two stars and three dots. A grade above the maximum still gets all
        // its stars, up to the limit: grade 12 of 10 gives ten. The marks are added to the label's
        // text, which must therefore still be empty.
        for (int star = 0; star < std::min(std::max(grade, grades), MostStars); ++star)
            stars->text += star < grade ? "<sprite=star>" : " · ";
    }
};

/// Taps on it go on to the background.
SceneObject& Card(SceneObject& page, float inset) {
    SceneObject& card = Column(page, {.gap = 10, .inset = inset, .color = Tone::Back(), .align = Align::Center});
    card.Get<Image>()->catchesTouches = false;
    card.Get<LayoutGroup>()->childAlignment = Align::Center;
    // Inactive, because it is the pattern for the cards of a page and not one of them.
    card.SetActive(false);
    return card;
}

Ref<MarqueeRewardBase> AmountCard(SceneObject& page, const char* picture, float iconSize) {
    SceneObject& card = Card(page, 12);
    return card.Add<LootboxCurrencyReward>([&](LootboxCurrencyReward& view) {
        view.currencyIcon = Icon(Centered(card), picture, iconSize);
        // Left empty for the view, which gets the label to write the amount into.
        view.amountText = WriteLine(card, "", Large, Tone::Gold());
    });
}

Ref<ItemCaption> Caption(SceneObject& card, const char* picture) {
    return card.Add<ItemCaption>([&](ItemCaption& caption) {
        // The column lays its children out in the order they are made, so these calls put the
        // picture on top, then the name, the rarity and the stars.
        caption.picture = ShiningIcon(card, picture, 260, Color().WithAlpha(0.5f));
        caption.name = WriteLine(card, "", Large + 4);
        caption.rarity = WriteLine(card, "", Normal);
        caption.rarity->bold = true;
        caption.stars = WriteLine(card, "", Large, Tone::Dim());
    });
}

Ref<MarqueeRewardBase> GearCard(SceneObject& page) {
    SceneObject& card = Card(page, 28);
    return card.Add<LootboxGearReward>([&](LootboxGearReward& view) {
        auto caption = Caption(card, "backpack");
        // The view and the caption share one picture, so the piece's own image takes the place of
        // the slot's.
        view.gearImage = caption->picture;
        caption->set = inventory::CharacterGearCollection::Make(card, 90);
        // {1, 1} is the top right corner, and the negative offset moves the set's badge inwards
        // from it.
        Pin(caption->set->Owner(), {1, 1}, Vec2(90), Vec2(-24));
        caption->abilities = inventory::GearRewardsInfo::Make(Centered(card));
        view.views = {caption};
    });
}

Ref<MarqueeRewardBase> ChampCard(SceneObject& page) {
    SceneObject& card = Card(page, 28);
    return card.Add<LootboxChampReward>([&](LootboxChampReward& view) {
        // One glow for each rarity, in the order of the colours, so a rank is also the index of
        // its glow: 0 for common, 4 for legendary.
        for (Color color : RarityColors) view.rarityBgs.push_back(Glow(color));
        view.rarityBGImage = Icon(card, "");
        // The common glow stands here until another is chosen.
        view.rarityBGImage->sprite = view.rarityBgs.front();
        Pin(view.rarityBGImage->Owner(), {0.5f, 1}, Vec2(540), {0, 50});
        auto caption = Caption(card, "champs");
        view.characterImage = caption->picture;
        caption->tier =
            character::CharacterLevelInfoView::Make(card, {.stars = false, .tiers = false, .reward = false});
        // Read while the picture still has the icon given to Caption, before any champ's image can
        // replace it.
        view.comingSoonSprite = caption->picture->sprite;
        view.characterNameText = caption->name;
        view.views = {caption};
        view.layoutsToRebuild = {card.Get<Rect>()};
        view.canvasGroup = card.Add<CanvasGroup>();
    });
}

// The picture and the words are the same for any pass, so the view gets no references to fill.
Ref<MarqueeRewardBase> PassCard(SceneObject& page) {
    SceneObject& card = Card(page, 28);
    ShiningIcon(card, "recruit_pass", 260, Tone::Gold());
    WriteLine(card, "RECRUIT PASS", Large + 4, Tone::Gold());
    Write(card, "Use it to recruit a new champ", Normal, Tone::Dim());
    return card.Add<LootboxRecruitPassReward>();
}

// What sets one kind of page apart from the others. Rows times cards in a row is the room on a
// page: 3 by 4 holds twelve collectibles, 2 by 3 holds six currency cards, and a piece of gear has
// a page to itself.
struct PageLook {
    Kind kind;
    const char* title;
    int rows;
    size_t cardsInARow;
    Vec2 cardSize;
    // A plain function pointer, so the lambdas in the table can't capture anything.
    Ref<MarqueeRewardBase> (*makeCard)(SceneObject& page);
};

// The values must follow the order of PageLook's fields. Each kind may stand here once, because
// the pages are stored by kind and a second entry would replace the first one's page.
const PageLook Looks[] = {
    {Kind::Collectibles,
     "COLLECTIBLES",
     3,
     4,
     {162, 190},
     [](auto& page) { return AmountCard(page, "collectible", 96); }},
    {Kind::VirtualCurrency, "CURRENCY", 2, 3, {220, 270}, [](auto& page) { return AmountCard(page, "gem", 150); }},
    {Kind::HardCurrency, "PRIZE", 2, 2, {320, 320}, [](auto& page) { return AmountCard(page, "cash", 190); }},
    {Kind::Gear, "NEW GEAR", 1, 1, {560, 700}, GearCard},
    {Kind::Champ, "NEW CHAMP", 1, 1, {560, 700}, ChampCard},
    {Kind::RecruitPass, "LUCKY FIND", 1, 1, {560, 560}, PassCard}};

Ref<MarqueeRewardPage> MakeRewardPage(SceneObject& holder, const PageLook& look) {
    SceneObject& column = Stretch(Column(holder, {.gap = 16, .align = Align::Center}));
    column.name = look.title;
    column.Get<LayoutGroup>()->childAlignment = Align::Center;
    // The pages all stretch over the same holder, so each starts hidden or they would lie on top
    // of one another.
    column.SetActive(false);
    return column.Add<MarqueeRewardPage>([&](MarqueeRewardPage& page) {
        WriteLine(Centered(column), look.title, Title);
        for (int i = 0; i < look.rows; ++i) {
            // Rows are made in advance, empty and hidden, from the top down.
            page.rewardRowsTransform.push_back(&Row(column, {.gap = 16, .align = Align::Center}));
            page.rewardRowsTransform.back()->SetActive(false);
        }
        page.maxRewardsPerRow = look.cardsInARow;
        page.shouldSetRewardSize = true;
        page.rewardSize = look.cardSize;
        page.rewardToInstantiate = look.makeCard(column);
    });
}

void FillPager(LootboxRewardsHandler& pager, SceneObject& root) {
    // Made before the pages and the buttons, so it lies behind them. The cards let touches
    // through, which is how a tap on a card still reaches this button.
    pager.tappableBgButton = Cover(root, Tone::None, "Background")->Owner().Add<Button>();
    // As wide as the screen, above the open chest.
    auto holder = MakeWidget<Rect>("Pages", root);
    // With both anchors at half the height, the offsets alone give the holder's height: from 240
    // below the middle to 560 above it, 800 in all. Three rows of collectibles take 3 * 190 + 2 *
    // 16 = 602 of that, which leaves room for the title.
    holder->anchorMin = {0, 0.5f};
    holder->anchorMax = {1, 0.5f};
    holder->SetOffsets({0, -240}, {0, 560});
    pager.rewardsHolder = &holder->Owner();
    for (const PageLook& look : Looks) pager.pageTemplates[look.kind] = MakeRewardPage(holder->Owner(), look);

    SceneObject& safe = SafeColumn(root);
    // Takes up the free height, so the buttons end up at the bottom of the safe area.
    Spacer(safe);
    SceneObject& buttons = Centered(safe);
    pager.nextButton = FixSize(Tappable(buttons, "Next"), {420, -1});
    pager.continueButton = FixSize(Tappable(buttons, "Continue", Tone::Good()), {420, -1});
    pager.defaultGradient = ChestSky::Usual();
    pager.epicRarityGradient = ChestSky::Epic();
    pager.legendaryRarityGradient = ChestSky::Legendary();
}

}

void RegisterPageTemplates() {
    // Only the function is stored here. The layer with all its pages is made when the template is
    // asked for.
    Templates::Register(LootboxRewardsHandler::Template, [] {
        // One step above the rewards' own order, so the pages are drawn over what uses that.
        SceneObject& root = MakeLayer("LootBoxPages", SortingOrder::Rewards + 1);
        root.Add<LootboxRewardsHandler>([&](LootboxRewardsHandler& pager) { FillPager(pager, root); });
        return Ref<SceneObject>(&root);
    });
}

}
