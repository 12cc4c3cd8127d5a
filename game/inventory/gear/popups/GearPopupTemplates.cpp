// How the popups of a piece of gear look.

#include "engine/ui/HorizontalLayout.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/inventory/gear/CharacterGearCollection.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/GearRewardsInfo.h"
#include "game/inventory/gear/popups/GearAbilitiesPopup.h"
#include "game/inventory/gear/popups/GearAbilityUI.h"
#include "game/inventory/gear/popups/GearDetailsPopup.h"
#include "game/inventory/gear/popups/GearGradeInfo.h"
#include "game/inventory/gear/popups/GearPopups.h"
#include "game/inventory/gear/popups/GearRewardPopup.h"
#include "game/inventory/gear/popups/GearUpgradePopup.h"
#include "game/inventory/guide/FueGearCloseTappyFinger.h"
#include "game/inventory/guide/FueGearUpgrade.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"

namespace inventory {

namespace {

// Rows for abilities that each of three templates makes. GearUpgradePopup hides those it has no
// ability for; a third ability would get no row unless this is raised.
constexpr size_t ShownAbilities = 2;

/// Scraps of paper that burst from the middle of the popup.
Ref<SceneObject> Confetti(PopupCard& card) {
    // What is returned is the object that holds the sparks, since GearUpgradePopup shows and hides
    // the effect as a whole.
    const Spray spray{.count = 40, .size = 22, .speed = 450, .rise = 800, .gravity = 900, .motley = true};
    return &rewards::Sparks(card.content, "", spray, 2)->Owner();
}

/// Only one of them shows.
void AddWearers(SceneObject& column, Ref<SceneObject>& here, Ref<SceneObject>& elsewhere) {
    SceneObject& row = Centered(column);
    // Pill gives a part inside the pill, so its parent is kept: hiding that takes the whole pill
    // away and not just the words.
    here = Pill(row, "Your champ wears it", Tone::Good(), Small)->Owner().Parent();
    elsewhere = Pill(row, "Another champ wears it", Tone::Quiet(), Small)->Owner().Parent();
}

void FillDetails(GearDetailsPopup& popup, PopupCard& card) {
    // Details and abilities are left switched off once built; the upgrade and reward templates are
    // not.
    card.root.SetActive(false);
    popup.gearNameText = card.title;
    SceneObject& top = Row(card.body, {.gap = 20});
    popup.gearImage = Icon(top, "", 190);
    SceneObject& facts = Share(Column(top, {.gap = 8}));
    popup.gearGradesInfo = GearGradeInfo::Make(facts, 36);
    // Make centres the stars, but here they head a column of facts beside the picture and have to
    // start at its left edge.
    popup.gearGradesInfo->Get<HorizontalLayout>()->childAlignment = Align::MiddleLeft;
    popup.rarityText = WriteLine(facts, "", Normal, Tone::Gold());
    popup.playStyleView = character::MakeAttributeRow<character::CharacterInfoPlayStyleAttributeView>(Row(facts), 20);
    popup.seasonText = WriteLine(facts, "", Small, Tone::Dim());
    popup.collectionNameText = WriteLine(facts, "", Small, Tone::Dim());
    AddWearers(card.body, popup.equippedObject, popup.equippedByNonActiveObject);
    popup.gearDescriptionText = Write(card.body, "", Small, Tone::Dim());
    for (size_t i = 0; i < ShownAbilities; ++i) popup.gearAbilityStats.push_back(GearReward::Make(card.body, true));
    popup.fullyUpgradedText = WriteLine(card.body, "Fully upgraded", Normal, Tone::Gold());
    popup.toastTemplate = character::Toast::MakeTemplate(card.card);

    popup.upgradeButton = Share(Tappable(card.buttons, "Upgrade", Tone::Good()));
    popup.upgradeButtonText = LabelOf(popup.upgradeButton);
    // Read from the finished label, so that it follows whatever colour Tappable gave it.
    popup.updateButtonTextDefaultColor = popup.upgradeButtonText->color;
    popup.insufficientCurrencyTextColor = Tone::Bad();
    popup.scrapButton = Share(Tappable(card.buttons, "Scrap", Tone::Bad()));
    popup.scrapButtonText = LabelOf(popup.scrapButton);
    // A second row of buttons, put on the card itself because card.buttons already holds upgrade
    // and scrap.
    SceneObject& more = Row(card.card, {.gap = 16});
    popup.abilitiesButton = Share(Tappable(more, "Abilities", Tone::Quiet()));
    popup.mintButton = Share(Tappable(more, "Mint", Tone::Quiet()));
    popup.confirmParticleEffect = Confetti(card);
    card.root.Add<fue::FueGearUpgrade>([&](fue::FueGearUpgrade& step) { step.popup = &popup; });
    card.root.Add<fue::FueGearCloseTappyFinger>(
        [&](fue::FueGearCloseTappyFinger& step) { step.closeButton = card.close->Get<Rect>(); });
}

// Turns an ordinary ability row into a comparison: the description is hidden to make room, then an
// arrow and a bold label are added after the present value, so that a row reads like 4 → 6.
Ref<GearReward> MakeUpgradeRow(SceneObject& column) {
    auto row = GearReward::Make(column, true);
    row->gearRewardDescription->Owner().SetActive(false);
    Write(row->Owner(), "→");
    row->upgradeRewardValue = WriteLine(row->Owner(), "");
    row->upgradeRewardValue->bold = true;
    return row;
}

void FillUpgrade(GearUpgradePopup& popup, PopupCard& card) {
    popup.popupHeader = card.title;
    popup.closeButton = card.close;
    // On short phones the balances reach down to the card's edge.
    Pin(card.close->Owner(), {1, 1}, Vec2(Touchable), {-12, -12});
    popup.gearImage = rewards::ShiningIcon(card.body, "", 140, Tone::Accent());
    popup.gearGradesInfo = GearGradeInfo::Make(card.body, 44);
    for (size_t i = 0; i < ShownAbilities; ++i) popup.gearAbilityStats.push_back(MakeUpgradeRow(card.body));
    // Both rows start empty; GearUpgradePopup::InitializeCostCurrencies spreads the costs over
    // them once it knows how many there are.
    const Box row{.gap = 16, .align = Align::Center};
    popup.costRows.row1 = &Row(card.body, row);
    popup.costRows.row2 = &Row(card.body, row);
    popup.upgradeCostCurrencyTemplate = rewards::MakeRewardCard(card.body);
    // Off, since it is only the pattern for the cards; AddCost switches each copy on.
    popup.upgradeCostCurrencyTemplate->Owner().SetActive(false);
    // A cost that is too high is marked by its background here, so the text gets the ordinary tone
    // to stay legible on it.
    popup.insufficientCurrencyTextColor = Tone::Text();
    popup.insufficientCurrencyBGColor = Tone::Bad();
    popup.confirmButton = Share(Tappable(card.buttons, "Upgrade", Tone::Good()));
    popup.confirmButtonText = LabelOf(popup.confirmButton);
    popup.confirmParticleEffect = Confetti(card);
}

/// A line that is faint while its bonus isn't given.
Ref<CanvasGroup> BonusRow(SceneObject& column, const char* text, SceneObject*& row) {
    // The row goes back through the reference so that the caller can add its own view after the
    // text, while the group returned fades text and view together.
    row = &Row(column, {.gap = 14, .inset = 10, .color = Tone::Back()});
    // The backdrop is there to be seen only; it would otherwise take touches meant for what lies
    // behind it.
    row->Get<Image>()->catchesTouches = false;
    Share(Write(*row, text, Small));
    return row->Add<CanvasGroup>();
}

void FillAbilities(GearAbilitiesPopup& popup, PopupCard& card) {
    card.root.SetActive(false);
    SceneObject& facts = Centered(card.body);
    popup.gradeText = Write(facts, "", Normal, Tone::Gold());
    popup.rarityText = Write(facts, "", Normal, Tone::Dim());
    AddWearers(card.body, popup.equippedObject, popup.equippedByNonActiveObject);
    for (size_t i = 0; i < ShownAbilities; ++i) popup.gearAbility.push_back(GearAbilityUI::Make(card.body));
    // One variable serves both bonus rows. Each row has to get its view before the next BonusRow
    // call points it elsewhere.
    SceneObject* row = nullptr;
    popup.playStyleBonusCanvasGroup = BonusRow(card.body, "Bonus for a champ of this play style", row);
    popup.playStyleAttributeView = character::MakeAttributeRow<character::CharacterInfoPlayStyleAttributeView>(*row);
    popup.setBonusCanvasGroup = BonusRow(card.body, "Bonus when all his gear is of this set", row);
    popup.collection = CharacterGearCollection::Make(*row);
    popup.collection->noCollectionIcon = NamedPicture("lock");
}

void FillReward(GearRewardPopup& popup, PopupCard& card) {
    popup.titleText = card.title;
    popup.popupLabelText = Write(card.body, "You have earned", Normal, Tone::Dim());
    // The label is the whole subheader, so hiding the subheader hides the label's text too, even
    // one passed to Initialize.
    popup.subHeader = &popup.popupLabelText->Owner();
    popup.gearImage = rewards::ShiningIcon(card.body, "backpack", 220, Tone::Gold());
    popup.gearNameText = WriteLine(card.body, "", Large, Tone::Gold());
    popup.gradesInfo = character::CharacterGradesInfo::Make(card.body, 40);
    SceneObject& facts = Row(card.body, {.gap = 14, .align = Align::Center});
    // Kept as the common base type, so that GearRewardPopup::Initialize can hand the same piece to
    // both in one loop.
    popup.gearAttributeViews = {character::MakeAttributeRow<character::CharacterInfoRarityAttributeView>(facts),
                                character::MakeAttributeRow<character::CharacterInfoPlayStyleAttributeView>(facts)};
    popup.seasonText = Write(facts, "", Normal, Tone::Dim());
    popup.collection = CharacterGearCollection::Make(facts);
    popup.abilityInfo = GearRewardsInfo::Make(card.body);
    popup.collectButton = Share(Tappable(card.buttons, "Collect", Tone::Good()));
}

template <class Popup>
void RegisterPopup(const CardStyle& style, void (*fill)(Popup&, PopupCard&)) {
    // The style is copied into the closure because callers pass a temporary and the closure may
    // run long after it is gone.
    Templates::Register(Popup::Template, [style, fill] {
        AreaHue hue(CollectionHue::Champs);
        return Ref<SceneObject>(&MakeFeaturePopup<Popup>(std::string(TypeName<Popup>()), style, fill)->Owner());
    });
}

}

// Call it once, before something asks for one of these popups: each call adds the two event
// handlers again.
void RegisterGearPopups() {
    // One step over SortingOrder::FeaturePopup, so that the upgrade and the abilities lie on top
    // of a popup at that level.
    constexpr int Above = SortingOrder::FeaturePopup + 1;
    RegisterPopup<GearDetailsPopup>({.title = "GEAR", .close = true}, FillDetails);
    RegisterPopup<GearUpgradePopup>({.title = "UPGRADE GEAR", .close = true, .order = Above}, FillUpgrade);
    RegisterPopup<GearAbilitiesPopup>({.title = "ABILITIES", .close = true, .order = Above}, FillAbilities);
    RegisterPopup<GearRewardPopup>({.title = "REWARD", .order = SortingOrder::Rewards}, FillReward);
    GearEvents::ShowDetails->Add(&GearDetailsPopup::Open);
    GearEvents::ShowAbilities->Add(&GearAbilitiesPopup::Open);
}

}
