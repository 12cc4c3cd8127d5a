#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/api/NetworkResponse.h"

namespace ads {

/// Asks the server for the free claim. Each routine ends when its answer has come.
class IEarnedMoreRewardDriver {
public:
    virtual ~IEarnedMoreRewardDriver() = default;
    virtual Routine GetRewardConfig() = 0;
    virtual Routine ClaimReward() = 0;

    /// The latest one.
    api::NetworkResponse NetworkResponse;
};

class EarnedMoreRewardDriver : public Component, public IEarnedMoreRewardDriver {
public:
    Routine GetRewardConfig() override { return Call("earnMoreRewardDetails"); }
    Routine ClaimReward() override { return Call("claimEarnMore"); }

private:
    Routine Call(std::string endpoint);
    void OnResponseCompleted(const api::NetworkResponse& response) { NetworkResponse = response; }
};

}
