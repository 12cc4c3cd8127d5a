#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/GearSlot.h"

namespace fue {

/// Points at the slot that the player has just opened, if he has gear for it.
class FueGearSlotPostUnlock : public LobbyStep {
public:
    std::vector<Ref<inventory::GearSlot>> gearSlots;

    FueGearSlotPostUnlock()
        : LobbyStep(Constant::FUE_GEAR_EQUIP_POST_SLOT_UNLOCK, {.page = UiPage::CharacterInfo, .blocksBackKey = true}) {
    }

    void OnCreated() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    /// "{0}" in the words is the slot's kind.
    std::string Describe(const std::string& description) override;
    void OnTargetTapped() override {}
    void OnShown() override;

private:
    void OnGearSlotUnlocked() { isSlotUnlocked_ = true; }

    bool isSlotUnlocked_ = false;
};

}
