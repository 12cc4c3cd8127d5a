/*
 * Declares the service that shows rewarded videos from a single network. IS_INITIALIZED_ gates
 * readiness, reloading and showing, and the handler's ready signal is passed on through
 * onAdsReady.
 */
#pragma once

#include <optional>

#include "engine/object/Object.h"
#include "engine/routine/Routine.h"
#include "game/ads/video/IAdMediatorService.h"
#include "game/ads/video/ISRewardedVideoHandler.h"

namespace ads {

/// Brings the videos of `VideoNetwork`, and tells analytics and advertisers what they earn.
class AdMediatorServiceIronSource : public IAdMediatorService, public Object {
public:
    std::shared_ptr<ISRewardedVideoHandler> isRewardedVideoHandler = std::make_shared<ISRewardedVideoHandler>();

    bool IsSupported() const override { return true; }
    bool IsInitialised() const override { return IS_INITIALIZED_; }
    void Init() override;
    bool IsAdReady() const override { return IS_INITIALIZED_ && ISRewardedVideoHandler::IsLoaded(); }
    void reloadAd() override;
    void ShowAdd(std::shared_ptr<ISAdPlacementData> placementData, Callback callback,
                 VideoNetwork::Parameters extraParams) override;

private:
    void OnInitCompleted();
    void OnVideoReady() { onAdsReady(); }
    void OnImpression(const VideoNetwork::Impression& impression);
    Routine DelayCallback(EAdFinishedState state, Callback callback);
    void SendUAEvent();

    bool IS_INITIALIZED_ = false;
    // Kept after the video has ended, so that a late impression still finds its placement.
    std::shared_ptr<ISAdPlacementData> shown_;
    // Set by each impression and emptied once a finished video has been sent as a purchase.
    std::optional<VideoNetwork::Impression> lastImpressionData_;
};

}
