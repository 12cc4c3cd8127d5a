#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/gear/GearSubType.h"

namespace fue {

/// Tells what gear does in a match, once the player has put some on. The words also go by themselves.
class FueHintGearAbilityUnlock : public LobbyStep {
public:
    static constexpr const char* StepName = "hint_gearability_unlock";

    FueHintGearAbilityUnlock() : LobbyStep(StepName, {.page = UiPage::CharacterInfo, .endsWithAnyTap = true}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override;
    void OnShown() override;

private:
    void OnGearSlotUnlocked();
    void OnGearSlotClicked(gear::GearCategory) { isGearListOpen_ = true; }
    void OnGearInventoryClose() { isGearListOpen_ = false; }

    bool isGearListOpen_ = false;
    /// What the champ wore when a slot was opened last.
    int wornAtUnlock_ = 0;
    Running closing_;
};

}
