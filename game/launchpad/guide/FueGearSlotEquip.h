#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/GearSlot.h"

namespace fue {

/// Points at the champ's open racket slot while he wears nothing and the player has gear.
class FueGearSlotEquip : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_gear_slot_equip";

    Ref<inventory::GearSlot> gearSlot;

    FueGearSlotEquip() : LobbyStep(StepName, {.page = UiPage::CharacterInfo, .blocksBackKey = true}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return gearSlot->Get<Rect>(); }
    void OnTargetTapped() override {}
    void OnShown() override;
};

}
