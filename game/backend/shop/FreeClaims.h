#pragma once

#include "game/ads/claim/EarnedMoreReward.h"
#include "game/backend/Backend.h"
#include "game/backend/Stored.h"

namespace backend {

class Treasury;

/// What a user can have for nothing, each time after a pause: "backend/FreeClaim.json".
class FreeClaims : public Service {
public:
    explicit FreeClaims(Backend& backend);

private:
    ads::EarnedMoreReward OfferFor(const std::string& userId) const;
    WebResponse Claim(const Call& call);

    Treasury& treasury_;
    Json rewards_;
    int64_t pause_;
    /// When each user can claim again.
    Stored<int64_t> next_{"free_claims"};
};

}
