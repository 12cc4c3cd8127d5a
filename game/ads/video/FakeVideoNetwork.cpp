/*
 * Plays rewarded videos without a real network, driving the listener's calls from timers.
 * LoadVideo makes a video available, ShowVideo uses it up and starts Play, and Play tells of
 * opening, impression, reward and closing in that order. The reward also starts Report, which
 * tells the server on its own while the screen fades.
 */
#include "game/ads/video/FakeVideoNetwork.h"

#include "engine/crypto/SecureRandom.h"
#include "engine/scene/World.h"
#include "game/ads/video/SponsorScreen.h"
#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/BackKeyBlock.h"

namespace ads {

std::shared_ptr<FakeVideoNetwork> FakeVideoNetwork::Use() {
    auto fake = std::make_shared<FakeVideoNetwork>();
    VideoNetwork::Current = fake;
    return fake;
}

void FakeVideoNetwork::Initialize(const Setup& wanted, std::function<void()> onInitialized,
                                  std::function<void(const Impression&)> onImpression) {
    setup = wanted;
    onImpression_ = std::move(onImpression);
    App::Current().jobs.Post(std::move(onInitialized));
}

void FakeVideoNetwork::LoadVideo() {
    // A load that is still running isn't started a second time.
    if (!loading_) StartPersistent(loading_, Load());
}

Routine FakeVideoNetwork::Load() {
    co_await RealSeconds(loadSeconds);
    if (!hasVideos) {
        listener_.onLoadFailed("no fill");
        co_return;
    }
    isLoaded_ = true;
    listener_.onReady();
}

void FakeVideoNetwork::ShowVideo(const std::string& placementName) {
    // Used up even when showing fails, so another LoadVideo is needed.
    isLoaded_ = false;
    if (!showFailure) {
        shown.push_back(placementName);
        // The id and the parameters are fixed now: AdMediatorServiceIronSource clears the
        // parameters when the video ends, and each try of Report has to carry the same id.
        StartPersistent(Play({NewGuid(), placementName, parameters}));
    } else {
        App::Current().jobs.Post(WhileAlive(this, [this, error = *showFailure] { listener_.onShowFailed(error); }));
    }
}

Routine FakeVideoNetwork::Play(WatchedVideo video) {
    BackKeyBlock block;
    co_await NextFrame();
    Ref<SponsorScreen> screen = SponsorScreen::Make();
    isPlaying = true;
    listener_.onOpened();
    onImpression_(impression);
    for (double left = videoSeconds; left > 0;) {
        screen->ShowTimeLeft(left, videoSeconds);
        co_await NextFrame();
        // Frames while paused don't count, so the player still has to watch the full videoSeconds.
        if (!isPaused_) left -= Time().UnscaledFrameTime();
    }
    listener_.onRewarded();
    // The user id is passed as a copy, so a later SetUserId doesn't move a report that is still
    // being tried to another player.
    StartPersistent(Report(std::move(video), userId_));
    co_await screen->FadeOut();
    isPlaying = false;
    Destroy(&screen->Owner());
    listener_.onClosed();
}

Routine FakeVideoNetwork::Report(WatchedVideo video, std::string userId) {
    constexpr double Pause = 5;
    std::string path = fmt::format("wallet/apps/{}/users/{}/rewardedVideo", api::AppModule::GetAppId(), userId);
    int64_t code = 0;
    // 0 stands for no answer and is tried again after 5 seconds; any other code ends the loop,
    // errors too.
    while (code == 0) {
        std::optional<int64_t> answer;
        co_await api::NetworkManager::Instance->StartWebRequest(
            api::AppModule::GetBaseAPIUrl(path), api::WebRequestMethod::POST, video,
            [&answer](const api::NetworkResponse& response) { answer = response.responseCode; }, {},
            Constant::API_SOURCE_ADS);
        code = answer.value_or(0);
        if (code == 0) co_await RealSeconds(Pause);
    }
}

}
