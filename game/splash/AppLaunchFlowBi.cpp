/*
 * Fills in and sends the analytics events of the splash. Opening the first view stores the time
 * from which the closing and download events count their seconds, so it has to come first. The
 * view events share one layout through SendView, while the download event writes its own.
 */
#include "game/splash/AppLaunchFlowBi.h"

#include "game/bi/StrellBiConstants.h"

namespace splash {

namespace {

constexpr const char *SPLASH = "pellmar_splash", *GAME_DOWNLOAD = "game_download";

}

void AppLaunchFlowBi::SendFirstViewOpenBi(bool isFirstLaunch) {
    splashStartTime_ = Time().realTime;
    SendView(StrellBiConstants::BI_VIEW_OPEN, SPLASH, isFirstLaunch);
}

void AppLaunchFlowBi::SendFirstViewCloseBi(bool isFirstLaunch) {
    SendView(StrellBiConstants::BI_VIEW_CLOSE, SPLASH, isFirstLaunch, {{Int0, SecondsSinceSplash()}});
}

void AppLaunchFlowBi::SendBiEventforSecondSplash(bool isFirstLaunch) {
    SendFirstViewCloseBi(isFirstLaunch);
    SendView(StrellBiConstants::BI_VIEW_OPEN, GAME_DOWNLOAD, isFirstLaunch);
}

void AppLaunchFlowBi::SecondSplashGoneBiEvent(bool isFirstLaunch) {
    SendView(StrellBiConstants::BI_VIEW_CLOSE, GAME_DOWNLOAD, isFirstLaunch);
}

void AppLaunchFlowBi::SendDownloadBiEvent(float progress, bool isFirstLaunch) {
    // Here Str3 tells a first launch from an update, where the view events use Str2 for new or
    // returning.
    strParams = {{Str0, StrellBiConstants::BI_STATUS_CHANGE},
                 {Str1, "download_completed"},
                 {Str2, GAME_DOWNLOAD},
                 {Str3, isFirstLaunch ? "first_launch" : "update"},
                 {Str4, "false"}};
    intParams = {{Int0, SecondsSinceSplash()}};
    // Sent as a percentage: 0.5 becomes 50.
    floatParams = {{Float0, progress * 100}};
    Send();
}

// Replaces all three parameter sets, so that nothing of the event before, such as the download's
// Float0, goes out again.
void AppLaunchFlowBi::SendView(const char* action, const char* view, bool isFirstLaunch, IntParams numbers) {
    strParams = {{Str0, action}, {Str1, view}, {Str2, isFirstLaunch ? "new" : "returning"}};
    intParams = std::move(numbers);
    floatParams = {};
    Send();
}

// The cast drops the fraction: 3.9 seconds are sent as 3.
int32_t AppLaunchFlowBi::SecondsSinceSplash() const { return static_cast<int32_t>(Time().realTime - splashStartTime_); }

}
