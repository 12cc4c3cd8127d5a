#pragma once

#include "engine/data/Enum.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

ENUM(AppTrackLocations, after_login, on_reaching_pg, after_last_drill_step)

/// Asks the phone's question for a permission at the moment that the step's settings name. The answer doesn't matter to
/// it.
class FueAppTracking : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_app_tracking";

    FueAppTracking() : LobbyStep(StepName, {.shows = Shows::Nothing}) {}

protected:
    bool IsWanted() override;
    void OnSilentRun() override;
};

}
