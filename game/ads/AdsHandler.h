#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/event/Event.h"
#include "engine/routine/Routine.h"
#include "game/ads/EAdFinishedState.h"
#include "game/ads/video/IAdMediatorService.h"
#include "game/ads/video/ISAdPlacementData.h"
#include "game/common/lifetime/Singleton.h"

namespace ads {

/// Shows rewarded videos.
///
///     if (auto place = FindAdLocation(ISAdLocation::shopitem_ad_fee))
///         AdsHandler::Instance()->ShowAdd(place->PlacementId, "shop_item_purchase",
///                                         WhileAlive(this, [this](EAdFinishedState state) { ... }),
///                                         {{"shopItemId", id}, {"requestId", requestId},
///                                          {"adLocation", place->PlacementId}});
///
/// Each request has exactly one outcome. While one is under way, another is `Interrupted` at once, so two taps are one
/// video. When there is none, the player has read that before the outcome comes.
class AdsHandler : public Singleton<AdsHandler> {
public:
    using Callback = IAdMediatorService::Callback;
    using Parameters = VideoNetwork::Parameters;

    AdsHandler();

    std::shared_ptr<IAdMediatorService> adMediatorService;
    /// Of the latest request.
    std::shared_ptr<ISAdPlacementData> IsAdPlacementData;

    Event<> onAdViewStart, onAdsReady;
    Event<EAdFinishedState> onAdCompleted;

    bool IsSupported() const { return adMediatorService->IsSupported(); }
    bool isInitialised() const { return adMediatorService->IsInitialised(); }
    void Initialise();

    /// The holder names the feature for analytics. The back end finds out from the parameters what the video pays.
    void ShowAdd(const std::string& placementId, const std::string& placementHolder, Callback callback,
                 Parameters extraParamsForAds = {});
    bool IsBusy() const { return !underWay_.expired(); }

private:
    struct Request;

    void OnAdMediatorReady() { onAdsReady(); }
    Routine DoWaitForAd(std::shared_ptr<Request> request);
    void InternalShowRewardVideo(std::shared_ptr<Request> request);
    void ShowAdsUnavailablePopup(const Request& request);

    std::weak_ptr<Request> underWay_;
};

}
