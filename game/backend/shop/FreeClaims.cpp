/*
 * Offers a fixed set of rewards that a user can claim again after a pause. Both routes answer with
 * the same offer, built from the stored time of the next claim; Claim pays and moves that time
 * before it builds its answer.
 */
#include "game/backend/shop/FreeClaims.h"

#include "game/backend/champs/Treasury.h"

namespace backend {

FreeClaims::FreeClaims(Backend& backend) : treasury_(backend.Get<Treasury>()) {
    Json document = Backend::ReadContent("backend/FreeClaim.json");
    rewards_ = document["rewards"];
    pause_ = document["pause"].AsInt64();
    treasury_.Check("backend/FreeClaim.json", FromJson<gameContent::Costs>(rewards_));
    // With a pause of 0 the next claim would be due in the same second, and repeated requests
    // would pay again.
    if (pause_ < 1) throw std::invalid_argument("\"backend/FreeClaim.json\" needs a \"pause\" between two claims");
    const std::string path = "wallet/apps/{app}/users/{user}/platform/{platform}/country/{country}/";
    backend.Routes().Add("POST", path + "earnMoreRewardDetails",
                         [this](const Call& call) { return Reply(OfferFor(call.session.userId)); });
    backend.Routes().Add("POST", path + "claimEarnMore", std::bind_front(&FreeClaims::Claim, this));
}

// It never becomes another one, so there is no earlier reset.
ads::EarnedMoreReward FreeClaims::OfferFor(const std::string& userId) const {
    int64_t next = next_.Get(userId);
    return {FromJson<std::vector<ads::EarnedMoreReward::Reward>>(rewards_), next, next};
}

// Who asks again because no answer came hears when the next claim is due, and gets nothing more.
WebResponse FreeClaims::Claim(const Call& call) {
    const std::string& userId = call.session.userId;
    int64_t now = NowInSeconds();
    if (int64_t& next = next_[userId]; next <= now) {
        treasury_.Pay(userId, fmt::format("free claim {}", now), FromJson<gameContent::Costs>(rewards_), "Free claim");
        // Counted from this claim, not from when it fell due. With a pause of 3600, a claim at
        // 10000 blocks the next until 13600.
        next = now + pause_;
    }
    return Reply(OfferFor(userId));
}

}
