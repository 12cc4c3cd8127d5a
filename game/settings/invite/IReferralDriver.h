#pragma once

#include "game/api/NetworkResponse.h"
#include "game/authentication/ReferralData.h"

namespace settings {

/// Sends a referral code to the server.
class IReferralDriver {
public:
    virtual ~IReferralDriver() = default;

    /// Ends when the answer is there.
    virtual Routine UpdateReferral(authentication::ReferralData body) = 0;
    virtual const api::NetworkResponse& NetworkResponse() const = 0;
};

}
