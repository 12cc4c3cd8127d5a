#pragma once

#include "game/launchpad/guide/EventStep.h"

namespace fue {

/// Points at the first event in which points are health.
class FueBattleEvent : public EventStep {
public:
    static constexpr const char* StepName = "fue_battle_event";

    FueBattleEvent() : EventStep(StepName) {}

protected:
    bool IsMeant(gameContent::BattleEvent& event) const override;
    void OnShown() override;
};

}
