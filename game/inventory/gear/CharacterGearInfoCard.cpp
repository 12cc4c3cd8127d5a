/*
 * Lets the player equip, take off and manage a piece of gear from its card, on top of what
 * GearInfoCard does. A tap on a card that isn't equipped starts equipping at once. The buttons are
 * disabled when a request starts and enabled again in OnGearDataUpdated, which also answers
 * GearEvents::OnGearsUpdate. The default card stands for wearing nothing special, so choosing it
 * takes the current piece off.
 */
#include "game/inventory/gear/CharacterGearInfoCard.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/bi/GearBi.h"
#include "game/inventory/gear/GearEquipment.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

namespace {

/// Of the event for which the player chooses his gear.
std::string EventId() {
    // A selected battle alone isn't enough: the player must also have come from the pre-tourney
    // view, otherwise the id is "-1".
    const auto& event = *launchpad::EventModeSelectHooks::LastSelectedBattle;
    return event && *UiManager::TriggerSource == BiConstants::PRE_TOURNEY_VIEW ? ToText(event->id) : "-1";
}

}

void CharacterGearInfoCard::Initialize(const Item& record) {
    // The list may use it again while it still bounces.
    if (cardRootRect) cardRootRect->Place().SetLocalScale(1);
    GearInfoCard::Initialize(record);
    // A reused card may still have its buttons disabled by a request for its former item.
    SetButtonInteractability(true);
}

void CharacterGearInfoCard::RegisterEvents() {
    GearInfoCard::RegisterEvents();
    if (manageButton) manageButton->onClick.Add(this, &CharacterGearInfoCard::HandleManageClicked);
    if (unEquipButton) unEquipButton->onClick.Add(this, &CharacterGearInfoCard::HandleUnEquipButtonClicked);
    GearEvents::OnGearsUpdate->Add(this, &CharacterGearInfoCard::OnGearDataUpdated);
}

// Mirrors RegisterEvents, so a handler that is added there needs its removal here.
void CharacterGearInfoCard::UnregisterEvents() {
    GearInfoCard::UnregisterEvents();
    if (manageButton) manageButton->onClick.Remove(this, &CharacterGearInfoCard::HandleManageClicked);
    if (unEquipButton) unEquipButton->onClick.Remove(this, &CharacterGearInfoCard::HandleUnEquipButtonClicked);
    GearEvents::OnGearsUpdate->Remove(this, &CharacterGearInfoCard::OnGearDataUpdated);
}

gear::GearSubType CharacterGearInfoCard::SubType() const {
    return gear::GearUtility::ConvertToGearSubType(GearCategory);
}

void CharacterGearInfoCard::OnCardButtonClicked() {
    GearInfoCard::OnCardButtonClicked();
    // An equipped piece has nothing to try on or equip. The default card goes on even when
    // equipped: it announces the selection and ends a try-on, but sends no analytics and isn't
    // equipped again.
    if (IsEquipped && !IsDefaultGear) return;
    (*GearEvents::OnGearCardSelected)(CharacterInfoData, CurrentlyExpanded(), IsDefaultGear);
    // The default card passes null in place of an item. A card that isn't expanded, or is equipped
    // already, ends the try-on.
    if (CurrentlyExpanded() && !IsEquipped)
        GearEquipment::TryOn(Champ(), SubType(), IsDefaultGear ? nullptr : CharacterInfoData);
    else
        GearEquipment::EndTryOn(Champ());
    // The default card is excluded before CharacterInfoData is dereferenced.
    if (CurrentlyExpanded() && !IsDefaultGear)
        GearBi().SendGearCardClickBi(BiConstants::PRODUCT_CLICKED, *CharacterInfoData, "manage,equip");
    if (!IsEquipped) Equip();
}

// Only putting on goes through OnEquipped, which reports it; taking off goes straight to the
// refresh.
void CharacterGearInfoCard::Equip() {
    SetButtonInteractability(false);
    if (IsDefaultGear)
        GearEquipment::TakeOff(Champ(), SubType(), WhileAlive(this, &CharacterGearInfoCard::OnGearDataUpdated));
    else
        GearEquipment::PutOn(Champ(), CharacterInfoData, WhileAlive(this, &CharacterGearInfoCard::OnEquipped));
}

void CharacterGearInfoCard::HandleUnEquipButtonClicked() {
    SetButtonInteractability(false);
    GearEquipment::TakeOff(Champ(), SubType(), WhileAlive(this, &CharacterGearInfoCard::OnGearDataUpdated));
}

void CharacterGearInfoCard::OnEquipped() {
    OnGearDataUpdated();
    // A card that isn't equipped after the refresh reports nothing, neither to the listeners nor
    // to analytics nor to the nudge count.
    if (!IsEquipped) return;
    (*EquipButtonClicked)();
    GearBi().SendGearCardClickBi("gear_selected", *CharacterInfoData, "", EventId());
    (*launchpad::LobbyHooks::OnNudgeTriggerValue)("GEAR_EQUIPPED_COUNT", 1);
}

void CharacterGearInfoCard::HandleManageClicked() {
    (*ManageButtonClicked)();
    ShowGearPopup();
    GearBi().SendGearCardClickBi("manage", *CharacterInfoData);
}

// Serves as the callback of this card's own requests and as the handler of OnGearsUpdate, so it
// must bear being run more than once for a change.
void CharacterGearInfoCard::OnGearDataUpdated() {
    SetButtonInteractability(true);
    UpdateEquippedStateUI();
    SetNewBanner();
}

void CharacterGearInfoCard::UpdateEquippedStateUI() {
    GearInfoCard::UpdateEquippedStateUI();
    SetVisible(unEquipButton, IsEquipped);
}

// All three buttons switch together, so that no second request is started from them while one is
// under way.
void CharacterGearInfoCard::SetButtonInteractability(bool enabled) {
    for (const auto& button : {manageButton, unEquipButton, transitionButton}) SetInteractable(button, enabled);
}

}
