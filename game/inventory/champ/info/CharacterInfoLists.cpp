// The lists that come up over a champ's "Info" tab: his gear, and the player's other champs.

#include "engine/routine/Calls.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/presentation/HourGlass.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/champ/info/CharacterGearStatHandler.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/info/InfoTabParts.h"
#include "game/inventory/champ/info/SlidingPanel.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/currency/ICurrencyHeader.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/widgets/Patience.h"

namespace character {

using gear::GearCategory;
using gear::GearNotificationHelper;

namespace {

// Runs at the end of a list's slide, up or down. With no lobby registered there are no counters to
// check, and it does nothing.
void RestoreCounters() {
    if (auto lobby = launchpad::ILaunchpadPanel::Registered()) lobby->Counters()->CheckCurrencyInteractability();
}

}

/// Another tab or the way home may have been taken while one was open.
void CharacterInfo::PutListsAway() {
    // `PutAway` moves a panel at once and takes no callback, so what the end of a slide would do
    // for the gear list, its `Reset`, is done by hand below.
    for (const auto& panel : {gearInventoryParent, champInventoryParent})
        if (panel) panel->PutAway();
    if (characterInventoryGearInfo) characterInventoryGearInfo->Reset();
    if (characterInventoryChampInfo) characterInventoryChampInfo->Reset();
    for (const auto& slot : gearSlots) slot->SetIsGearInventoryOpen(false);
    SetVisible(champInfoFooter, true);
    SetVisible(listRoom, false);
}

// ---- gear

void CharacterInfo::UpdateGearSlotData() {
    // For a listed champ the slots are left as they are.
    if (!currentCharacterModelData_->listed)
        for (const auto& slot : gearSlots) slot->Initialize(currentCharacterModelData_);
}

// `tabName_` must be set first, because `DescribeWornGear` reads it. The list is filled before its
// panel begins to move.
void CharacterInfo::HandleGearButtonClicked(GearCategory category) {
    tabName_ = category;
    DescribeWornGear();
    if (characterInventoryGearInfo) characterInventoryGearInfo->Initialize(currentCharacterModelData_, category);
    HandleGearPanelUI(true);
}

// Serves both directions. The champ's own stats and the gear stats take turns: opening hides the
// first popup and shows the second, closing does the reverse. What follows the early return
// belongs to closing alone.
void CharacterInfo::HandleGearPanelUI(bool show) {
    // Fetches the champ again by his id, so that the stats below, and `UpdateCharacter` on
    // closing, work with the item that the model holds now. If none is found, the current one
    // stays.
    if (Item held = CharacterModelInfo::Instance()->FindRevealed(currentCharacterModelData_->characterId)) {
        currentCharacterModelData_ = held;
        CharacterDataHandler::SetCarouselCharacter(held);
    }
    if (characterStatHandler) {
        characterStatHandler->ShowPopup(!show);
        characterStatHandler->ShowStats(currentCharacterModelData_, triggerSource_);
    }
    if (characterGearStatHandler) characterGearStatHandler->ShowPopup(show);
    // The two lists share one place, so the champs go at once, without a slide. Footer and room
    // are set further down for the gear list.
    if (show && champInventoryParent && champInventoryParent->IsShown()) champInventoryParent->PutAway();
    if (gearInventoryParent)
        gearInventoryParent->Slide(show, WhileAlive(this, [this, show] {
                                       // The list is emptied only when its panel is down, so it
                                       // does not change in sight. The tab may be gone by then,
                                       // hence `WhileAlive` around the captured `this`.
                                       if (!show && characterInventoryGearInfo) characterInventoryGearInfo->Reset();
                                       RestoreCounters();
                                   }));
    SetVisible(champInfoFooter, !show);
    SetVisible(listRoom, show);
    if (show) return;
    for (const auto& slot : gearSlots) slot->Reset();
    CharacterDataHandler::UpdateCharacter(currentCharacterModelData_, true, false);
    // Asked anew on every closing, so the badge follows what happened while the list was open.
    launchpad::NewNotificationHandler::Instance()->Notify(launchpad::NewNotificationId::INVENTORY_GEAR,
                                                          GearNotificationHelper::ShouldShowNewGearNotification(), "",
                                                          0, launchpad::NewNotificationType::NOTIFICATION_ALERT);
}

void CharacterInfo::HandleGearPanelClose() {
    HandleGearPanelUI(false);
    HideToolTip();
}

void CharacterInfo::OnGearTabSelected(int, Text filterName, bool) {
    // A filter name that is no gear category leaves `tabName_` at the last one that was, while the
    // stat handler is still told of the tab.
    if (auto category = ParseEnum<GearCategory>(filterName.Str(), {.anyCase = true})) tabName_ = *category;
    if (characterGearStatHandler) characterGearStatHandler->OnTabSelected(filterName);
}

void CharacterInfo::OnGearCardSelected(const Item& gear, bool isCardSelected, bool isDefaultGear) {
    if (characterGearStatHandler) characterGearStatHandler->OnGearCardSelected(gear, isCardSelected, isDefaultGear);
}

// Describes by `currentCharacterModelData_` and `tabName_`, so callers set both before they call.
void CharacterInfo::DescribeWornGear() {
    if (characterGearStatHandler) characterGearStatHandler->Initialize(currentCharacterModelData_, tabName_);
}

void CharacterInfo::OnGearUpgradeCompleted(const Item&) {
    UpdateGearSlotData();
    DescribeWornGear();
}

void CharacterInfo::EnableBlocker(bool show) {
    SetVisible(transactionBlocker, show);
    if (unicornAnimation) unicornAnimation->Show(show);
    // Each call ends the earlier wait. Otherwise the timer of a first request could lift the
    // blocker of a second one too soon.
    patience_.Stop();
    // If nobody lifts the blocker within `Patience`, it lifts itself, so an answer that never
    // comes does not lock the screen.
    if (show) StartRoutine(patience_, CallAfter(Patience, [this] { EnableBlocker(false); }));
}

// Covers the tooltips of the slots and of the gear list alike, since `blockerPanels` holds a
// blocker for each.
void CharacterInfo::HideToolTip() {
    for (const auto& panel : blockerPanels) SetVisible(panel, false);
    for (const auto& slot : gearSlots) slot->RemoveHighlightCanvas();
    if (characterInventoryGearInfo) characterInventoryGearInfo->HideToolTip();
}

// ---- champs

void CharacterInfo::HandleChampPanelUi(bool show) {
    // Opening an open list would fill it again, so that call is dropped. Closing is let through in
    // any state.
    if (!champInventoryParent || (show && champInventoryParent->IsShown())) return;
    if (show) {
        // Must come before the footer and room are set below: closing the gear list shows the
        // footer and hides the room, and the last two lines turn that round for the champs.
        if (gearInventoryParent && gearInventoryParent->IsShown()) HandleGearPanelUI(false);
        // Before it appears: cards that are filled in sight count as seen, and lose their "NEW".
        if (characterInventoryChampInfo) characterInventoryChampInfo->Initialize(characterSpawner_);
    }
    champInventoryParent->Slide(show, &RestoreCounters);
    SetVisible(champInfoFooter, !show);
    SetVisible(listRoom, show);
}

void CharacterInfo::HandleChampPanelClose() {
    HandleChampPanelUi(false);
    HideToolTip();
}

}
