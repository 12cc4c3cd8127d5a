/*
 * Turns the video network's callbacks into one outcome for each video asked for. Init loads a
 * first video and sets the listener; Show stores the caller's callback and placement data, then
 * hands over to the network. OnOpened sets adStartTime_, which marks a running video until it
 * closes or fails to show; OnLoadFailed and OnUnavailable stay quiet to the caller meanwhile.
 * Outcomes go through Report, which uses up the callback, and OnClosed asks for the next video.
 */
#include "game/ads/video/ISRewardedVideoHandler.h"

#include "game/ads/video/AdAnalyticsBi.h"
#include "game/api/ConnectionManager.h"
#include "game/character/EnumExtensions.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/Config.h"
#include "game/core/device/DeviceUtils.h"
#include "game/ui/panel/UiManager.h"

namespace ads {

using enum EAdFinishedState;

namespace {

constexpr const char* Tag = "Ads-ISRewardedVideoHandler";

VideoNetwork& Network() { return **VideoNetwork::Current; }

VideoNetwork::Parameters ServerParameters(const VideoNetwork::Parameters& extra) {
    // map::merge keeps entries that are already there, so starting from extra lets the caller's
    // values win: with "source" = "shop" in extra, source stays "shop", while environment and
    // appVersion are added.
    VideoNetwork::Parameters all = extra;
    all.merge(VideoNetwork::Parameters{
        {"environment", Config::GetEnvironmentName()},
        {"appVersion", DeviceUtils::GetAppVersion()},
        {"source", EnumExtensions::ToBiString(*UiManager::CurrentUiPage).Str() + "_user_initiation"}});
    return all;
}

}

void ISRewardedVideoHandler::Init() {
    Reload();
    auto logged = [this](const char* event, void (ISRewardedVideoHandler::*handle)()) {
        return WhileAlive(this, [this, event, handle] {
            CustomLogger::Log(Tag, event);
            if (handle) (this->*handle)();
        });
    };
    auto failure = [this](const char* event, void (ISRewardedVideoHandler::*handle)()) {
        return WhileAlive(this, [this, event, handle](const std::string& error) {
            CustomLogger::Log(Tag, fmt::format("{}: {}", event, error));
            (this->*handle)();
        });
    };
    Network().SetListener({.onReady = logged("ad ready", &ISRewardedVideoHandler::OnReady),
                           .onOpened = logged("ad opened", &ISRewardedVideoHandler::OnOpened),
                           .onRewarded = logged("ad rewarded", &ISRewardedVideoHandler::OnRewarded),
                           .onClosed = logged("ad closed", &ISRewardedVideoHandler::OnClosed),
                           .onClicked = logged("ad clicked", nullptr),
                           .onAvailable = logged("ad available", nullptr),
                           .onUnavailable = logged("ad unavailable", &ISRewardedVideoHandler::OnUnavailable),
                           .onLoadFailed = failure("ad load failed", &ISRewardedVideoHandler::OnLoadFailed),
                           .onShowFailed = failure("ad show failed", &ISRewardedVideoHandler::OnShowFailed)});
}

bool ISRewardedVideoHandler::IsLoaded() { return Network().IsVideoAvailable(); }

void ISRewardedVideoHandler::Reload() {
    if (IsLoaded() || !api::ConnectionManager::Instance()->IsInternetAvailable()) return;
    AdAnalyticsBi().PreloadingAdBi("ad_loading");
    Network().LoadVideo();
}

void ISRewardedVideoHandler::Show(std::shared_ptr<ISAdPlacementData> placementData, Callback callback,
                                  VideoNetwork::Parameters extra) {
    // Both are stored before the check, since Report takes the callback from rewardCallback_ even
    // when no video is loaded.
    rewardCallback_ = std::move(callback);
    isAdPlacementData_ = std::move(placementData);
    if (!IsLoaded()) {
        CustomLogger::Log(Tag, "No video is loaded");
        return Report(AdsNotInitialized);
    }
    VideoNetwork::Parameters parameters = ServerParameters(extra);
    for (const auto& [name, value] : parameters) CustomLogger::Log(Tag, fmt::format("{} = {}", name, value));
    Network().SetServerParameters(std::move(parameters));
    Network().ShowVideo(isAdPlacementData_->placementName);
}

// ---- what the network tells

void ISRewardedVideoHandler::OnReady() {
    AdAnalyticsBi().PreloadingAdBi("ad_preloaded");
    onAdReadyEvent();
}

void ISRewardedVideoHandler::OnLoadFailed() {
    onAdLoadFailedEvent();
    // While a video runs the failure concerns the next one, and the waiting callback must stay for
    // OnClosed.
    if (!adStartTime_) Report(AdsFailedToLoad);
}

void ISRewardedVideoHandler::OnOpened() {
    Mute();
    adStartTime_ = Time().realTime;
    if (isAdPlacementData_) AdAnalyticsBi().SendAdOpenBi(*isAdPlacementData_);
    onAdOpenedEvent();
}

void ISRewardedVideoHandler::OnRewarded() {
    NoteDuration();
    if (isAdPlacementData_) AdAnalyticsBi().SendAdStatusChangedBi(*isAdPlacementData_);
}

void ISRewardedVideoHandler::OnClosed() {
    // Must come before the reset, which removes the start time it counts from. It overwrites the
    // duration noted at the reward.
    NoteDuration();
    adStartTime_.reset();
    Unmute();
    onAdClosedEvent();
    Report(Finished);
    if (isAdPlacementData_) AdAnalyticsBi().SendCloseAdBi(*isAdPlacementData_);
    Reload();
}

void ISRewardedVideoHandler::OnShowFailed() {
    adStartTime_.reset();
    Unmute();
    onAdShowFailedEvent();
    Report(AdsNotAvailable);
}

/// A network also says that the next video isn't there yet while this one runs.
void ISRewardedVideoHandler::OnUnavailable() {
    if (!adStartTime_) Report(AdsNotAvailable);
}

// ----

void ISRewardedVideoHandler::Report(EAdFinishedState state) {
    // The callback is taken out before it runs: a later event finds none and reports nothing, and
    // a Show made inside the callback can store a new one.
    if (auto callback = std::exchange(rewardCallback_, nullptr)) callback(state);
}

// The cast drops the fraction: opened at 100.2 and noted at 130.9 gives 30.
void ISRewardedVideoHandler::NoteDuration() {
    if (isAdPlacementData_ && adStartTime_)
        isAdPlacementData_->adDuration = static_cast<int32_t>(Time().realTime - *adStartTime_);
}

void ISRewardedVideoHandler::Mute() {
    // A second call would store the zeros as the volumes to restore.
    if (before_) return;
    AudioManager& audio = *AudioManager::Instance();
    before_ = {audio.MusicAudioVolume, audio.SfxAudioVolume};
    audio.SetMusicVolume(0);
    audio.SetSFXVolume(0);
}

void ISRewardedVideoHandler::Unmute() {
    // A show can fail before a video has opened; then nothing was muted and the volumes stay as
    // they are.
    if (!before_) return;
    AudioManager& audio = *AudioManager::Instance();
    audio.SetMusicVolume(before_->music);
    // The stored volume is divided by the factor before it is set: 0.4 with a factor of 0.5 passes
    // 0.8.
    audio.SetSFXVolume(before_->effects / audio.SfxNormalizerfactor);
    before_.reset();
}

}
