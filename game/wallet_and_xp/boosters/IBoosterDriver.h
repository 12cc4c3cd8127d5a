#pragma once

#include "engine/routine/Routine.h"
#include "game/api/NetworkResponse.h"
#include "game/wallet_and_xp/boosters/BoosterData.h"

namespace wallet_and_xp {

/// Buys boosts from the server.
class IBoosterDriver {
public:
    virtual ~IBoosterDriver() = default;

    /// The last answer.
    api::NetworkResponse NetworkResponse;

    /// Ends when the answer has come.
    virtual Routine BuyBooster(BoosterData boosterData) = 0;
};

}
