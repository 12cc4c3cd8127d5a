#pragma once

#include "game/settings/invite/IReferralDriver.h"

namespace settings {

/// Sends referral codes to the game's own server, one at a time.
class ReferralDriver : public Component, public IReferralDriver {
public:
    Routine UpdateReferral(authentication::ReferralData body) override;
    const api::NetworkResponse& NetworkResponse() const override { return response_; }

private:
    api::NetworkResponse response_;
    bool isAnswered_ = false;
};

}
