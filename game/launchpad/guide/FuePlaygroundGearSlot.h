#pragma once

#include "game/launchpad/guide/ChampTapStep.h"

namespace fue {

/// Asks the player to tap his champ when he can open a gear slot.
class FuePlaygroundGearSlot : public ChampTapStep {
public:
    static constexpr const char* StepName = "fue_playground_gear_slot";

    FuePlaygroundGearSlot() : ChampTapStep(StepName) {}

protected:
    bool IsWanted() override;
};

}
