#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/GearInfoList.h"
#include "game/inventory/gear/GearSlot.h"

namespace fue {

/// Points at a locked gear slot on the champ's screen that the player can open.
class FueGearSlotUnlock : public LobbyStep {
public:
    std::vector<Ref<inventory::GearSlot>> gearSlots;
    /// Lies over the screen while it shows what the player has for a slot.
    Ref<inventory::GearInfoList> gearList;

    FueGearSlotUnlock()
        : LobbyStep(Constant::FUE_GEAR_SLOT_UNLOCK, {.page = UiPage::CharacterInfo, .blocksBackKey = true}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    void OnTargetTapped() override {}
    void OnShown() override;
};

}
