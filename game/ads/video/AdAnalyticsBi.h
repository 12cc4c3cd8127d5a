#pragma once

#include <string>

#include "game/ads/video/ISAdPlacementData.h"
#include "game/bi/BiEvent.h"
#include "game/common/remoteconfig/Constant.h"

namespace ads {

/// Tells analytics how videos are loaded, watched and paid. Its misspelt words are those that the reports know.
class AdAnalyticsBi : public BiEvent {
public:
    static constexpr const char* Revenue = "ad_revenue_client";

    explicit AdAnalyticsBi(std::string eventName = Constant::MOBLIE_ADVERT) : BiEvent(std::move(eventName)) {}

    /// "ad_loading" or "ad_preloaded"
    void PreloadingAdBi(const std::string& action);
    void SendAdOpenBi(ISAdPlacementData& placement);
    void SendAdStatusChangedBi(ISAdPlacementData& placement);
    void SendCloseAdBi(ISAdPlacementData& placement);
    void SendAdErrorPopupBi(ISAdPlacementData& placement);
    void SendAdErrorPopupClickBi(ISAdPlacementData& placement);
    void SendAdRevenueGeneratedBi(ISAdPlacementData& placement);

private:
    void SendOf(ISAdPlacementData& placement, const StrParams& texts, IntParams integers = {},
                const FloatParams& floats = {});
};

}
