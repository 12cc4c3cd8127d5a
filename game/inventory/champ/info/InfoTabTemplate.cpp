// What the "Info" tab of a champ's screen is made of.

#include "game/inventory/champ/info/InfoTabTemplate.h"

#include "engine/ui/Widgets.h"
#include "game/battle/results/scripts/ChampProgressViews.h"
#include "game/core/presentation/HourGlass.h"
#include "game/gameContent/events/ReturnToLobby.h"
#include "game/inventory/badges/InventoryBadges.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/champ/info/CharacterGearStatHandler.h"
#include "game/inventory/champ/info/InfoTabParts.h"
#include "game/inventory/champ/info/SlidingPanel.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfoView.h"
#include "game/inventory/champ/stats/CharacterStatHandler.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearTemplates.h"
#include "game/rewards/Glitter.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/OwnLayer.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"

namespace character {

using launchpad::NewNotificationId;

namespace {

// Used for the height of both list panels and for the spacer that makes room for them in the
// column, so the two stay equal when it changes.
constexpr float ListHeight = 600;

/// Leads from the champ's screen to the inventory's page.
class OpenInventory : public Component {
public:
    // Goes back to the lobby first and then asks for its panel. The second argument names this tab
    // as the place the player came from. Without a registered lobby the way ends after the first
    // step.
    void Open() {
        launchpad::ReturnToLobby();
        if (auto lobby = launchpad::ILaunchpadPanel::Registered())
            lobby->NavigateToTab(UiPage::CharacterInventory, std::string(EnumText(UiPage::CharacterInfo)));
    }
};

void FillName(CharacterInfo& info, SceneObject& column) {
    info.characterName = WriteLine(column, "", Title);
    info.characterName->alignment = Align::Center;
}

/// The champ is seen here, with his strengths beside him. Answers the place for what else there is to say of him.
SceneObject& FillStage(CharacterInfo& info, SceneObject& column) {
    SceneObject& stage = Grow(Column(column));
    stage.name = "Stage";
    // Both stat views stand on the same stage, and `HandleGearPanelUI` shows one while it hides
    // the other.
    info.characterStatHandler = CharacterStatHandler::Make(stage);
    info.characterGearStatHandler = CharacterGearStatHandler::Make(stage);
    // Pinned to the top left corner, 190 wide. The height is left open, as -1, and follows the
    // content, so the column grows when attributes or the sale are added.
    SceneObject& left = FitHeight(Pin(Column(stage, {.gap = 8}), {0, 1}, {190, -1}));
    // Made before the sale and so placed above it. It stays empty here and is returned, for
    // `FillProgress` to hand on to the level view.
    SceneObject& facts = Column(left, {.gap = 8});
    SceneObject& sale = FixSize(Row(left, {.inset = 8, .color = Tone::Gold(), .align = Align::Center}), {-1, 96});
    sale.name = "Sale";
    info.saleBanner = &sale;
    info.saleBannerText = Share(Write(sale, "", Small, Tone::Ink()));
    // Lies over the lower edge of the stage, in the middle, rather than in the column's flow, so
    // showing it does not push the champ aside.
    SceneObject& refused =
        Pin(Row(stage, {.inset = 16, .color = Tone::Bad(), .align = Align::Center}), {0.5f, 0}, {560, 72});
    refused.name = "Ineligible";
    info.champIneligibleParent = &refused;
    auto reason = Share(WriteLine(refused, "This champ can't enter the event"));
    reason->alignment = Align::Center;
    info.champIneligibleLabel = &reason->Owner();
    return facts;
}

/// Its room stays when it is hidden: the next of many quick taps must not meet the bar beside it.
Ref<Button> Arrow(SceneObject& row, std::string sign) {
    // The button sits inside a holder of fixed size. Hiding the button leaves the holder, and with
    // it the width of the row.
    return SignButton(FixSize(Centered(row), Vec2(Touchable)), std::move(sign), Tone::Quiet());
}

/// The bar of his tier and the offer of the next grade, between the ways to his neighbours.
void FillProgress(CharacterInfo& info, SceneObject& column, SceneObject& facts) {
    // The parts stand in the order in which they are made: arrow, progress, arrow. The progress
    // column takes the width that the arrows leave.
    SceneObject& row = Row(column, {.gap = 14, .align = Align::Center});
    row.name = "Progress";
    info.showPrevCharacter = Arrow(row, "‹");
    SceneObject& progress = Share(Column(row, {.gap = 10, .inset = 12, .color = Tone::Shade}));
    // The attributes go to `facts` up on the stage, not into this row, so `FillStage` has to run
    // before.
    info.levelInfoView = CharacterLevelInfoView::Make(progress, {.attributes = &facts, .tappable = true});
    info.upgradeInfoView = CharacterUpgradeInfoView::Make(progress);
    info.showNextCharacter = Arrow(row, "›");
}

void FillGear(CharacterInfo& info, SceneObject& column, SceneObject& screen) {
    SceneObject& row = Row(column, {.gap = 14, .align = Align::Center});
    row.name = "Gear";
    info.gearSlotParent = &row;
    // The slots go into the row, but `screen` is passed as well, since the blocker under their
    // tooltips has to reach beyond the row.
    inventory::ChampGearSlots made = inventory::MakeChampGearSlots(row, screen);
    info.gearSlots = made.slots;
    // This assigns the whole vector, while `FillLists` appends to it. Run the other way round, the
    // gear list's blocker would be lost, and `HideToolTip` would no longer hide it.
    info.blockerPanels = {made.blocker};
    made.blocker->Get<Button>()->onClick.Add(&info, &CharacterInfo::HideToolTip);
    // Made after the slots, so it covers them. It starts hidden.
    info.halfBlocker = &Cover(row, Tone::Shade, "NotForHim")->Owner();
    info.halfBlocker->SetActive(false);
}

/// The list of champs, the choice of this one, and the inventory.
void FillFooter(CharacterInfo& info, SceneObject& column) {
    SceneObject& row = Row(column, {.gap = 14, .align = Align::Center});
    row.name = "Ways";
    // The two outer buttons are 150 wide each, and the choice between them shares out the rest of
    // the row.
    auto another = FixSize(Tab(row, "champs", "Champs"), {150, -1});
    another->onClick.Add(&info, &CharacterInfo::OpenChampList);
    launchpad::AddBadge<inventory::CharacterInventoryChampTabNotification>(another->Owner(),
                                                                           NewNotificationId::INVENTORY_CHAMP, true);

    // Holds two separate objects, the button and the line that tells that he is chosen, so each
    // can be shown or hidden by itself without a change to the neighbours.
    SceneObject& choice = Share(Column(row));
    info.equipButton = Tappable(choice, "Play with this champ", Tone::Good());
    SceneObject& chosen = Row(choice, {.color = Tone::Card(), .align = Align::Center});
    info.equippedParent = &FixSize(chosen, {-1, Touchable});
    Share(WriteLine(chosen, "<sprite=tick> You play with him"))->alignment = Align::Center;

    auto owned = FixSize(Tab(row, "backpack", "Inventory"), {150, -1});
    // The component is added to the button's own object, so the handler lives as long as the
    // button that calls it.
    owned->onClick.Add(owned->Owner().Add<OpenInventory>(), &OpenInventory::Open);
    launchpad::AddBadge<inventory::CharacterInventoryGearTabNotification>(owned->Owner(),
                                                                          NewNotificationId::INVENTORY_GEAR, true);
}

/// A list that comes up from below.
Ref<SlidingPanel> MakeListPanel(SceneObject& column, const char* name) {
    // Pinned to the middle of the column's lower edge, which takes it out of the column's flow.
    // That is why the column needs a spacer of the same height.
    SceneObject& panel =
        Pin(Column(column, {.gap = 14, .inset = 18, .color = Tone::Back()}), {0.5f, 0}, {702, ListHeight});
    panel.name = name;
    return OwnLayer(panel).Add<SlidingPanel>();
}

void FillLists(CharacterInfo& info, SceneObject& column, SceneObject& screen) {
    info.champInventoryParent = MakeListPanel(column, "Champs");
    info.characterInventoryChampInfo =
        inventory::CharacterInventoryChampsInfo::MakePicker(info.champInventoryParent->Owner());
    info.gearInventoryParent = MakeListPanel(column, "GearList");
    // Laid over the whole screen and not just the panel. It is kept in `blockerPanels` for
    // `HideToolTip` and also given to the gear list, which is built last because it needs both
    // panel and blocker.
    Ref<Image> blocker = Cover(screen, Tone::Shade, "GearListBlocker");
    blocker->Owner().Add<Button>();
    blocker->Owner().SetActive(false);
    info.blockerPanels.push_back(&blocker->Owner());
    info.characterInventoryGearInfo =
        inventory::CharacterInventoryGearInfo::MakePanel(info.gearInventoryParent->Owner(), &blocker->Owner());
}

void FillCovers(CharacterInfo& info, SceneObject& screen) {
    Ref<ParticleSystem> burst =
        rewards::Sparks(screen, "star", {.count = 40, .size = 60, .speed = 700, .rise = 300, .gravity = 900}, 1.5f);
    burst->duration = 0.5f;
    // The same object is kept twice, as the effect and as the scene object that holds it.
    info.UpgradeConfirmStarVFX = burst;
    info.UpgradeConfirmStarVFXParent = &burst->Owner();
    // Starts hidden and is switched by `EnableBlocker`. The dots are its children, so they cannot
    // be seen without it.
    Ref<Image> waiting = Cover(screen, Tone::Shade, "Waiting");
    waiting->Owner().SetActive(false);
    info.transactionBlocker = &waiting->Owner();
    info.unicornAnimation = Pin(LoadingDots(waiting->Owner()), Vec2(0.5f), {160, 60}).Add<HourGlass>();
}

}

// The order of the steps matters twice over. It sets the order in the column, from the name down
// to the list room, and later steps use what earlier ones made: `FillProgress` needs the facts
// from `FillStage`, and `FillLists` adds to the blockers from `FillGear`.
Ref<CharacterInfo> MakeInfoTab(SceneObject& column, SceneObject& screen) {
    return column.Add<CharacterInfo>([&](CharacterInfo& info) {
        FillName(info, column);
        SceneObject& facts = FillStage(info, column);
        SceneObject& below = Column(column, {.gap = 14});
        info.champInfoFooter = &below;
        FillProgress(info, below, facts);
        FillGear(info, below, screen);
        FillFooter(info, below);
        // Takes the footer's place while a list is open. The footer is hidden, this spacer of 600
        // appears, and the panel of 600 at the column's lower edge covers just that spacer, so the
        // stage above stays in view.
        info.listRoom = &Spacer(column, ListHeight);
        info.listRoom->SetActive(false);
        FillLists(info, column, screen);
        FillCovers(info, screen);
    });
}

}
