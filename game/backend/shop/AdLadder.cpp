/*
 * Keeps each user's place on a ladder of video rewards, where a later video pays the next level.
 * Every access goes through Of, which first clears a round whose time is over, so Climb and the
 * status route see the same state. Climb then pays, moves up and pushes the result to the phone.
 */
#include "game/backend/shop/AdLadder.h"

#include "game/backend/champs/Treasury.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/realtime/RealTime.h"
#include "game/messaging/LSMessageConstants.h"

namespace backend {

AdLadder::AdLadder(Backend& backend) : treasury_(backend.Get<Treasury>()), realTime_(backend.Get<RealTime>()) {
    Json document = Backend::ReadContent("backend/AdsPlacements.json");
    auto places = FromJson<std::vector<gameContent::AdsPlacementDto>>(document["adsPlacementDtoList"]);
    ladder_ = places.at(0).AbTestRewards.at(0);
    backend.Get<StaticData>().Publish(gameContent::StaticDataTypes::ADS_PLACEMENTS,
                                      "wallet/apps/{app}/getAdsPlacements", std::move(document));
    backend.Routes().Add("GET", "wallet/apps/{app}/platform/{platform}/user/{user}/getAdsLadderStatusForUser",
                         [this](const Call& call) { return Reply(Of(call.session.userId)); });
}

AdLadder::Status& AdLadder::Of(const std::string& userId) {
    Status& status = careers_[userId];
    // No timer ends a round: it is cleared when the status is next asked for. Without an end time,
    // no round has begun.
    if (status.endTime && *status.endTime <= NowInSeconds()) status = {};
    if (status.Level >= std::ssize(ladder_.Rewards)) status.claimedAllLevels = true; // it may have become shorter
    return status;
}

// The time runs from the first video.
void AdLadder::Climb(const std::string& userId, const std::string& reason) {
    Status& status = Of(userId);
    // Climb relies on this flag to keep the level inside the rewards.
    if (status.claimedAllLevels || treasury_.HasPaid(userId, reason)) return;
    treasury_.Pay(userId, reason, Treasury::LinesOf(ladder_.Rewards.at(status.Level)), "Video");
    if (!status.endTime) status.endTime = NowInSeconds() + ladder_.LadderResetTime.value();
    // With three rewards, levels 0, 1 and 2 are paid; the third climb makes the level 3 and sets
    // the flag.
    status.claimedAllLevels = ++status.Level == std::ssize(ladder_.Rewards);
    realTime_.PushCommand(userId, messaging::LSMessageConstants::ADS_LADDER_STATUS_LS_RESPONSE, ToJson(status));
}

}
