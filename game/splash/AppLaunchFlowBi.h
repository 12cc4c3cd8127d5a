#pragma once

#include "game/bi/BiEvent.h"

namespace splash {

/// Tells analytics when each look of the splash comes and goes, and when the game's content has arrived.
class AppLaunchFlowBi : public BiEvent {
public:
    AppLaunchFlowBi() : BiEvent("app_launch_flow") {}

    void SendFirstViewOpenBi(bool isFirstLaunch);
    void SendFirstViewCloseBi(bool isFirstLaunch);
    /// The first view closes, the second opens.
    void SendBiEventforSecondSplash(bool isFirstLaunch);
    void SendDownloadBiEvent(float progress, bool isFirstLaunch);
    void SecondSplashGoneBiEvent(bool isFirstLaunch);

private:
    void SendView(const char* action, const char* view, bool isFirstLaunch, IntParams numbers = {});
    /// Since the app's start when the first view wasn't opened here.
    int32_t SecondsSinceSplash() const;

    double splashStartTime_ = 0;
};

}
