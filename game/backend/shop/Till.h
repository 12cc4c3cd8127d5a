#pragma once

#include "game/backend/Backend.h"
#include "game/core/data/RewardsList.h"

namespace backend {

class Seasons;
class Treasury;

/// Where goods of every kind change hands, the season's pass among them.
class Till : public Service {
public:
    using Rewards = std::vector<gameContent::Reward>;

    explicit Till(Backend& backend);

    bool HasSold(const std::string& userId, const std::string& reason) const;
    /// Once for each user and reason: later it does nothing, and is false. Refuses what he can't pay, and a pass that
    /// he has.
    bool Sell(const std::string& userId, const std::string& reason, const Rewards& price, const Rewards& goods);

private:
    Treasury& treasury_;
    Seasons& seasons_;
};

}
