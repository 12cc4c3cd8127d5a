#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace ads {

/// The outside service that has the rewarded videos. It covers the screen while one runs, and tells the back end of
/// each that was watched, with the server parameters. All callbacks arrive on the main thread.
class VideoNetwork {
public:
    using Parameters = std::map<std::string, std::string>;

    struct Setup {
        std::string appKey;
        /// Its videos are the network's own, for trying out.
        bool isTestSuite = false;
    };
    /// What showing a video has earned, in US dollars.
    struct Impression {
        std::string adNetwork;
        std::optional<double> revenue;
    };
    struct Listener {
        std::function<void()> onReady, onOpened, onRewarded, onClosed, onClicked, onAvailable, onUnavailable;
        std::function<void(const std::string& error)> onLoadFailed, onShowFailed;
    };

    virtual ~VideoNetwork() = default;

    virtual void Initialize(const Setup& setup, std::function<void()> onInitialized,
                            std::function<void(const Impression&)> onImpression) = 0;

    // Once it is initialised.

    virtual void SetListener(Listener listener) = 0;
    virtual bool IsVideoAvailable() const = 0;
    virtual void LoadVideo() = 0;
    /// Whose reward it is.
    virtual void SetUserId(const std::string& userId) = 0;
    virtual void SetServerParameters(Parameters parameters) = 0;
    virtual void ShowVideo(const std::string& placementName) = 0;
    /// The app has lost the focus, or has it back.
    virtual void OnPause(bool paused) = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<VideoNetwork>> Current;
};

}
