#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/launchpad/guide/EventStep.h"

namespace fue {

/// Points at the first event of the usual kind. Who chooses any event by himself doesn't need it.
class FuePvpEvents : public EventStep {
public:
    FuePvpEvents() : EventStep(Constant::FUE_PVP_EVENT) {}

    void OnCreated() override;

protected:
    bool IsMeant(gameContent::BattleEvent& event) const override;
    size_t Dialog() const override;

private:
    void OnStepComplete(const std::shared_ptr<gameContent::BattleEvent>&) { Complete(); }
};

}
