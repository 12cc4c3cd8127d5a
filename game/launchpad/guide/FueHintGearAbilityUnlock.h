#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/GearInfoList.h"

namespace fue {

/// Tells what gear does in a match, once the player has put some on. The words also go by themselves.
class FueHintGearAbilityUnlock : public LobbyStep {
public:
    static constexpr const char* StepName = "hint_gearability_unlock";

    /// It shows what the player has for a slot.
    Ref<inventory::GearInfoList> gearList;

    FueHintGearAbilityUnlock()
        : LobbyStep(StepName,
                    {.page = UiPage::CharacterInfo, .endsWithAnyTap = true, .deafSeconds = 1, .endsByItself = true}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override;

private:
    void OnGearSlotUnlocked();

    /// What the champ wore when a slot was opened last.
    int wornAtUnlock_ = 0;
};

}
