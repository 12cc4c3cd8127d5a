#pragma once

#include <cstdint>

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/core/data/RewardsList.h"

namespace authentication {

/// What a referral brings to both players, and for how long after sign-up a code may be entered.
struct ReferralRewards {
    std::vector<gameContent::RewardsList> referralRewards;
    std::vector<gameContent::RewardsList> refereeRewards;
    std::vector<gameContent::RewardsList> referralDepositRewards;
    std::vector<gameContent::RewardsList> refereeDepositRewards;
    /// Milliseconds.
    int64_t allowedTimeToAddReferralCode = 0;

    /// What the invited player gets of this; 0 for nothing. Cash has no currency type.
    float GetRefereeReward(gameContent::RewardType type, std::string_view currencyType = {}) const;
};
RECORD(ReferralRewards, referralRewards, refereeRewards, referralDepositRewards, refereeDepositRewards,
       allowedTimeToAddReferralCode)

}
