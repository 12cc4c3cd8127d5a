#pragma once

#include <cstdint>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// What a referral brings to both players, as received, and for how long after sign-up a code may be entered.
struct ReferralRewards {
    Json referralRewards;
    Json refereeRewards;
    Json referralDepositRewards;
    Json refereeDepositRewards;
    /// Milliseconds.
    int64_t allowedTimeToAddReferralCode = 0;
};
RECORD(ReferralRewards, referralRewards, refereeRewards, referralDepositRewards, refereeDepositRewards,
       allowedTimeToAddReferralCode)

}
