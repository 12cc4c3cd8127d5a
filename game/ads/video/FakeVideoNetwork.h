#pragma once

#include <string>
#include <vector>

#include "engine/object/Object.h"
#include "engine/routine/Routine.h"
#include "game/ads/video/VideoNetwork.h"
#include "game/ads/video/WatchedVideo.h"

namespace ads {

/// Stands in for the network: its videos are a picture that covers the screen for five seconds and can't be closed. A
/// back end believes its reports only when it is run with stand-ins.
class FakeVideoNetwork : public VideoNetwork, public Object {
public:
    /// A new one, for the current app.
    static std::shared_ptr<FakeVideoNetwork> Use();

    // What it does.

    bool hasVideos = true;
    double loadSeconds = 0.5;
    double videoSeconds = 5;
    /// Videos fail to show with this error.
    std::optional<std::string> showFailure;
    Impression impression{"stand-in", 0.01};

    // What has happened.

    Setup setup;
    std::vector<std::string> shown;
    Parameters parameters;
    bool isPlaying = false;

    void Initialize(const Setup& wanted, std::function<void()> onInitialized,
                    std::function<void(const Impression&)> onImpression) override;
    void SetListener(Listener listener) override { listener_ = std::move(listener); }
    bool IsVideoAvailable() const override { return isLoaded_; }
    void LoadVideo() override;
    void SetUserId(const std::string& userId) override { userId_ = userId; }
    void SetServerParameters(Parameters wanted) override { parameters = std::move(wanted); }
    void ShowVideo(const std::string& placementName) override;
    void OnPause(bool paused) override { isPaused_ = paused; }

private:
    Routine Load();
    Routine Play(WatchedVideo video);
    /// Until an answer comes.
    Routine Report(WatchedVideo video, std::string userId);

    Listener listener_;
    std::function<void(const Impression&)> onImpression_;
    std::string userId_;
    bool isLoaded_ = false, isPaused_ = false;
    Running loading_;
};

}
