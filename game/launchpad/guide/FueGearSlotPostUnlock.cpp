/*
 * Points at an opened gear slot until the player taps a slot. It learns of the opening from the
 * unlock popup's event in this session, or else from the champ's data. Before it shows, the unlock
 * step must be completed and the unlock animation over.
 */
#include "game/launchpad/guide/FueGearSlotPostUnlock.h"

#include "game/fue/FueManager.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"
#include "game/launchpad/guide/SlotChoice.h"
#include "game/rewards/popups/GearSlotUnlockAnimation.h"

namespace fue {

void FueGearSlotPostUnlock::OnCreated() {
    inventory::GearSlotUnlockPopup::OnGearSlotUnlocked->Add(this, &FueGearSlotPostUnlock::OnGearSlotUnlocked);
}

// The app may have been closed since the slot was opened.
bool FueGearSlotPostUnlock::IsWanted() {
    const bool isOpened = isSlotUnlocked_ || !SlotChoice::Locked();
    if (!isOpened || !FueManager::Instance()->IsFueStepCompleted(Constant::FUE_GEAR_SLOT_UNLOCK)) return false;
    const character::GearSlots* slot = SlotChoice::Unlocked();
    if (!slot || *rewards::GearSlotUnlockAnimation::IsAnimatingStatic) return false;
    // Once an opening was heard in this session, gear already in the slot no longer ends the step;
    // only a lack of gear for it does.
    const bool isFilled = !isSlotUnlocked_ && SlotChoice::IsFilled(slot->gearSubType.Str());
    if (isFilled || !SlotChoice::HasGearFor(*slot)) return Complete(), false;
    return static_cast<bool>(Target());
}

Ref<Rect> FueGearSlotPostUnlock::Target() { return SlotChoice::ViewOf(SlotChoice::Unlocked(), gearSlots); }

std::string FueGearSlotPostUnlock::Describe(const std::string& description) {
    // Needs an open slot, which IsWanted() checks for. The "Feet" slot is written as "feet".
    return Fill(description, ToLower(SlotChoice::Unlocked()->gearSubType.Str()));
}

void FueGearSlotPostUnlock::OnShown() {
    // A click on any slot ends the step; the category isn't compared.
    listeners_.push_back(inventory::GearSlot::OnGearSlotClicked->Add([this](gear::GearCategory) { Complete(); }));
}

}
