#pragma once

#include "game/battle/flow/GameResult.h"

namespace battle {

/// Leads a match that has no game session, and so ends it too.
class ISinglePlayFlow {
public:
    virtual ~ISinglePlayFlow() = default;
    virtual void UnsubscribePrepareSummaryAndExit(GameResult result) = 0;
};

}
