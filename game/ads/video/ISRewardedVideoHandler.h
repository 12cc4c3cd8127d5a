#pragma once

#include <functional>
#include <memory>

#include "engine/event/Event.h"
#include "engine/object/Object.h"
#include "game/ads/EAdFinishedState.h"
#include "game/ads/video/ISAdPlacementData.h"

namespace ads {

/// Loads and shows the network's videos, and makes one outcome of what it tells of each. The game is silent meanwhile.
class ISRewardedVideoHandler : public Object {
public:
    using Callback = std::function<void(EAdFinishedState)>;

    Event<> onAdReadyEvent, onAdLoadFailedEvent, onAdOpenedEvent, onAdClosedEvent, onAdShowFailedEvent;

    /// Once the network is initialised.
    void Init();
    void Reload();
    static bool IsLoaded();
    /// The back end gets the parameters; the given ones take the place of our own.
    void Show(std::shared_ptr<ISAdPlacementData> placementData, Callback callback, VideoNetwork::Parameters extra);

private:
    struct Volumes {
        float music, effects;
    };

    void OnReady();
    void OnLoadFailed();
    void OnOpened();
    void OnRewarded();
    void OnClosed();
    void OnShowFailed();
    void OnUnavailable();

    void Report(EAdFinishedState state);
    void NoteDuration();
    void Mute();
    void Unmute();

    std::shared_ptr<ISAdPlacementData> isAdPlacementData_;
    /// None when no video was asked for, or its outcome is known.
    Callback rewardCallback_;
    /// While a video covers the screen: real time since the start of the app.
    std::optional<double> adStartTime_;
    std::optional<Volumes> before_;
};

}
