#pragma once

#include <optional>
#include <string>

#include "engine/data/Record.h"
#include "game/ads/video/VideoNetwork.h"
#include "game/bi/StrellBiParameterConstants.h"

namespace ads {

/// The popup that says that there is no video now.
struct AdUnavailableInfo {
    std::string title, message, cta;
};
RECORD(AdUnavailableInfo, title, message, cta)

/// What analytics are told of one request for a video.
struct ISAdPlacementData {
    /// The network's name of the place, and our own of the feature that asked.
    std::string placementName, placementHolder;
    /// What the video pays for in the shop.
    std::string shopItemName = "-1", requestId = "-1";
    std::optional<VideoNetwork::Impression> impressionData;
    /// Whole seconds.
    int32_t adDuration = 0;
    AdUnavailableInfo adUnavailableInfo;

    std::string GetAdNetwork() const { return impressionData ? impressionData->adNetwork : ""; }
    /// 0 while it isn't known.
    float GetAdRevenue() const;
    /// The balances when this was first asked: a reward doesn't change what the later events tell.
    const FloatParams& GetWalletDataBeforeAdStarted();

    std::optional<FloatParams> storedWalletDataBi;
};

}
