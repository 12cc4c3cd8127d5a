/*
 * Carries a request for a rewarded video from the call to its outcome. `ShowAdd` shows a ready
 * video at once or lets `DoWaitForAd` poll for one, and both ways lead to the video or to the
 * popup that says there is none. The waiting routine or the video's callback owns the `Request`,
 * while `underWay_` merely watches it. It is reset before the outcome is told, so the caller can
 * ask for another video from its callback.
 */
#include "game/ads/AdsHandler.h"

#include "game/ads/video/AdAnalyticsBi.h"
#include "game/ads/video/AdMediatorServiceIronSource.h"
#include "game/common/lifetime/Once.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace ads {

using enum EAdFinishedState;

namespace {

constexpr const char* Tag = "AdsHandler";

// A parameter that is absent becomes "-1" in the placement data, while one that is present but
// empty stays empty.
std::string ValueOf(const VideoNetwork::Parameters& parameters, const std::string& name) {
    auto found = parameters.find(name);
    return found == parameters.end() ? "-1" : found->second;
}

AdUnavailableInfo UnavailableInfo() {
    // The built-in words come first because the result of the read below is not looked at.
    AdUnavailableInfo info{"No video right now", "Please try again in a few minutes.", "OK"};
    TryReadJson(GameServices::RemoteConfig().GetString(RemoteConfig::AD_UNAVAILABLE_INFO), info);
    return info;
}

}

/// One call of `ShowAdd`, as long as anything works on it.
struct AdsHandler::Request {
    std::shared_ptr<ISAdPlacementData> placementData;
    Callback callback;
    Parameters extra;
};

AdsHandler::AdsHandler() : adMediatorService(std::make_shared<AdMediatorServiceIronSource>()) {}

void AdsHandler::Initialise() {
    if (isInitialised()) return;
    // `Initialise` can be called again before the service is ready. Removing first keeps one
    // subscription, so `onAdsReady` does not fire twice.
    adMediatorService->onAdsReady.Remove(this, &AdsHandler::OnAdMediatorReady);
    adMediatorService->onAdsReady.Add(this, &AdsHandler::OnAdMediatorReady);
    adMediatorService->Init();
}

void AdsHandler::ShowAdd(const std::string& placementId, const std::string& placementHolder, Callback callback,
                         Parameters extraParamsForAds) {
    // Calling an empty `std::function` throws, so a caller without interest gets one that does
    // nothing.
    if (!callback) callback = [](EAdFinishedState) {};
    // Comes before `IsAdPlacementData` is replaced, so a rejected tap leaves the data of the
    // running request alone.
    if (IsBusy()) return callback(Interrupted);
    IsAdPlacementData =
        std::make_shared<ISAdPlacementData>(ISAdPlacementData{.placementName = placementId,
                                                              .placementHolder = placementHolder,
                                                              .shopItemName = ValueOf(extraParamsForAds, "shopItemId"),
                                                              .requestId = ValueOf(extraParamsForAds, "requestId")});
    auto request = std::make_shared<Request>(IsAdPlacementData, std::move(callback), std::move(extraParamsForAds));
    // A weak reference: should the last owner drop the request without an outcome, `IsBusy` turns
    // false by itself.
    underWay_ = request;
    if (adMediatorService->IsAdReady()) return InternalShowRewardVideo(std::move(request));
    RoutineRunner::IStartRoutine(DoWaitForAd(std::move(request)));
}

Routine AdsHandler::DoWaitForAd(std::shared_ptr<Request> request) {
    adMediatorService->reloadAd();
    float budget = static_cast<float>(GameServices::RemoteConfig().GetInt(RemoteConfig::AD_RETRY_DURATION));
    LoadingScreen::ShowUnicornLoading();
    // Counts unscaled frame time, so slowing the game does not lengthen the wait. A budget of 5 at
    // 0.25 a frame gives 20 looks. A setting of 0 or less skips the loop, and the look after it
    // decides alone.
    while (budget > 0) {
        budget -= Time().UnscaledFrameTime();
        if (adMediatorService->IsAdReady()) break;
        co_await NextFrame();
    }
    LoadingScreen::HideUnicornLoading();
    CustomLogger::Log(Tag, "Wait time for ad is over");
    bool isReady = adMediatorService->IsAdReady();
    CustomLogger::Log(Tag, isReady ? "Ad is ready" : "Ad is not ready");
    if (isReady)
        InternalShowRewardVideo(std::move(request));
    else
        ShowAdsUnavailablePopup(*request);
}

void AdsHandler::InternalShowRewardVideo(std::shared_ptr<Request> request) {
    onAdViewStart();
    // Listeners of `onAdCompleted` hear the state as it came. The three states without a video
    // then take the way through the popup, where the caller gets `AdsNotAvailable` for each of
    // them; the others, such as `Interrupted`, go to the caller unchanged.
    auto onEnd = [this, request](EAdFinishedState state) {
        CustomLogger::Log(Tag, fmt::format("callback in adsHandler {}", EnumName(state)));
        underWay_.reset();
        onAdCompleted(state);
        bool isUnavailable = state == AdsNotAvailable || state == AdsNotInitialized || state == AdsFailedToLoad;
        isUnavailable ? ShowAdsUnavailablePopup(*request) : request->callback(state);
    };
    adMediatorService->ShowAdd(request->placementData, onEnd, request->extra);
}

void AdsHandler::ShowAdsUnavailablePopup(const Request& request) {
    // Needed for the way from `DoWaitForAd`, where `onEnd` has not run. The lambdas below copy the
    // placement and the callback, as the request may be gone by the time the popup shows.
    underWay_.reset();
    auto placement = request.placementData;
    placement->adUnavailableInfo = UnavailableInfo();
    // The popup service drops what comes while another popup shows, and the caller waits.
    Once onRead([callback = request.callback] { callback(AdsNotAvailable); });
    PopUp::WhenFree([placement, onRead] {
        AdAnalyticsBi().SendAdErrorPopupBi(*placement);
        const AdUnavailableInfo& info = placement->adUnavailableInfo;
        CommonPopUps::ShowGenericPopup(info.title, info.message, info.cta, [placement, onRead] {
            onRead();
            AdAnalyticsBi().SendAdErrorPopupClickBi(*placement);
        });
    });
}

}
