/*
 * Turns a watched video into what it was watched for, by handing it to the shop, the live offers,
 * the wheel or the ladder. The parameters that came with the video decide which.
 */
#include "game/backend/shop/RewardedVideos.h"

#include "game/backend/shop/AdLadder.h"
#include "game/backend/shop/LiveSales.h"
#include "game/backend/shop/Shop.h"
#include "game/backend/spinner/Spinner.h"

namespace backend {

RewardedVideos::RewardedVideos(Backend& backend)
    : shop_(backend.Get<Shop>()),
      ladder_(backend.Get<AdLadder>()),
      spinner_(backend.Get<Spinner>()),
      liveSales_(backend.Get<LiveSales>()) {
    backend.Routes().Add("POST", "wallet/apps/{app}/users/{user}/rewardedVideo", [this, &backend](const Call& call) {
        // Under rules that don't believe videos, each one is refused before its body is read.
        if (!backend.GetRules().believesVideos)
            throw Refusal{503, "videos_unavailable", "Videos can't be checked at the moment."};
        Pay(call.session.userId, call.Body<ads::WatchedVideo>());
        return Reply(Json().Set("status", "SUCCESS"));
    });
}

// A video for a spin of the wheel pays nothing: the spin itself is free.
void RewardedVideos::Pay(const std::string& userId, const ads::WatchedVideo& video) {
    if (video.videoId.empty()) throw Refusal{400, "invalid_video", "The video has no id."};
    // The shop, the live offers and the ladder get this reason and recognise a repeated video by
    // it, so an empty id can't be accepted above.
    const std::string reason = "video " + video.videoId;
    auto parameter = [&](const char* name) {
        auto found = video.parameters.find(name);
        return found == video.parameters.end() ? "" : found->second;
    };
    // The first parameter that fits wins: a video with both an item and a live offer pays for the
    // item alone. One that fits nothing pays nothing, yet the route still answers with success.
    if (std::string itemId = parameter("shopItemId"); !itemId.empty())
        shop_.SellForVideo(userId, reason, shop_.Get(itemId));
    else if (std::string message = parameter("kinoaInAppMessageId"); !message.empty())
        liveSales_.Sell(userId, reason, message, parameter("kinoaUuid"), shop::ClickActionType::ads);
    else if (!parameter("spinSlotNumber").empty())
        spinner_.DoublePrize(userId, !parameter("finalReward").empty());
    else if (parameter("adLocation") == "AdsWidget")
        ladder_.Climb(userId, reason);
}

}
