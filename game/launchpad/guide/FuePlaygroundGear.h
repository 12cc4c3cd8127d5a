#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/launchpad/guide/ChampTapStep.h"

namespace fue {

/// Asks the player to tap his champ, who wears nothing though there is gear for him. It also opens the champ's slots
/// that cost nothing, for every player.
class FuePlaygroundGear : public ChampTapStep {
public:
    FuePlaygroundGear() : ChampTapStep(Constant::FUE_PLAYGROUND_GEAR_STEP) {}

    void OnStart() override;

protected:
    bool IsWanted() override;

private:
    Routine CheckForAutoUnlock();
};

}
