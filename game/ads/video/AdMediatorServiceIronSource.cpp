/*
 * Connects the game's requests for videos to the current VideoNetwork. Init has to complete before
 * a video can be reloaded or shown. ShowAdd hands the placement to isRewardedVideoHandler, whose
 * outcome travels through onEnd and DelayCallback to the caller a frame later. Impressions come by
 * a path of their own: OnImpression reports the revenue at once and keeps it, and a finished video
 * then passes it on as a purchase.
 */
#include "game/ads/video/AdMediatorServiceIronSource.h"

#include "game/ads/AdsHandler.h"
#include "game/ads/video/AdAnalyticsBi.h"
#include "game/authentication/UserService.h"
#include "game/bi/attribution/FacebookEventHelper.h"
#include "game/bi/attribution/PixelEventHelper.h"
#include "game/bi/attribution/PixelEvents.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/Config.h"
#include "game/core/configuration/GameConfigManager.h"

namespace ads {

namespace {

constexpr const char* Tag = "AdsMediatorServiceIronSource";

VideoNetwork& Network() { return **VideoNetwork::Current; }

}

void AdMediatorServiceIronSource::Init() {
    if (IS_INITIALIZED_) return OnInitCompleted();
    CustomLogger::Log(Tag, "Initialising the video network");
    Network().Initialize({.appKey = GameConfigManager::Instance->configData->GetIronSourceKey(),
                          .isTestSuite = !Config::IsProductionEnv()},
                         WhileAlive(this,
                                    [this] {
                                        // The flag is set after the call, since OnInitCompleted
                                        // subscribes to onAdReadyEvent only while it is false. The
                                        // other way round nobody would hear of ready videos. An
                                        // Init after that skips the subscription and so avoids a
                                        // second one.
                                        OnInitCompleted();
                                        IS_INITIALIZED_ = true;
                                    }),
                         WhileAlive(this, &AdMediatorServiceIronSource::OnImpression));
}

void AdMediatorServiceIronSource::OnInitCompleted() {
    CustomLogger::Log(Tag, "The video network is initialised");
    isRewardedVideoHandler->Init();
    if (!IS_INITIALIZED_) isRewardedVideoHandler->onAdReadyEvent.Add(this, &AdMediatorServiceIronSource::OnVideoReady);
}

void AdMediatorServiceIronSource::reloadAd() {
    if (IS_INITIALIZED_) isRewardedVideoHandler->Reload();
}

void AdMediatorServiceIronSource::ShowAdd(std::shared_ptr<ISAdPlacementData> placementData, Callback callback,
                                          VideoNetwork::Parameters extraParams) {
    // Here the callback runs at once, inside ShowAdd; outcomes of a shown video come a frame
    // later.
    if (!IsAdReady()) return callback(EAdFinishedState::AdsNotAvailable);
    CustomLogger::Log(Tag, "AdMediatorServiceIronSource ShowAdd");
    // Keeps its own share of the placement for OnImpression, as placementData is moved away below.
    shown_ = placementData;
    // Another player may have signed in since the last one.
    Network().SetUserId(authentication::UserService::GetUserId().Str());
    auto onEnd = [this, callback = std::move(callback)](EAdFinishedState state) {
        // Cleared so that the next video doesn't carry the parameters of this one.
        Network().SetServerParameters({});
        RoutineRunner::IStartRoutine(DelayCallback(state, callback));
    };
    isRewardedVideoHandler->Show(std::move(placementData), WhileAlive(this, onEnd), std::move(extraParams));
}

Routine AdMediatorServiceIronSource::DelayCallback(EAdFinishedState state, Callback callback) {
    co_await NextFrame();
    callback(state);
    // The caller hears first. Only a video watched to its end counts as a purchase, and only if an
    // impression came.
    if (state == EAdFinishedState::Finished && lastImpressionData_) SendUAEvent();
}

// ---- what a video earns

void AdMediatorServiceIronSource::OnImpression(const VideoNetwork::Impression& impression) {
    CustomLogger::Log(Tag, "Impression from " + impression.adNetwork);
    lastImpressionData_ = impression;
    if (!shown_) return;
    shown_->impressionData = impression;
    AdAnalyticsBi(AdAnalyticsBi::Revenue).SendAdRevenueGeneratedBi(*shown_);
}

void AdMediatorServiceIronSource::SendUAEvent() {
    CustomLogger::Log(Tag, "AdMediatorServiceIronSource DelayCallback sendUAEvent");
    // The exchange takes the impression out, so its revenue isn't sent twice; an unknown revenue
    // counts as 0.
    double revenue = std::exchange(lastImpressionData_, std::nullopt)->revenue.value_or(0);
    PixelEventHelper::Instance()->SendPixelEvent(
        PixelEvents::Purchase,
        {{PixelEvents::PurchaseCurrency, FacebookEventHelper::USD}, {PixelEvents::PurchaseValue, ToText(revenue)}});
    FacebookEventHelper::Instance()->LogPurchasedEvent(FacebookEventHelper::USD, revenue);
}

}
