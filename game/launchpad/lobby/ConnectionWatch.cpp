/*
 * Pings the network at intervals and shows or hides the popup about it by the answer. OnFrame
 * withdraws the permission with each ping, so the next one waits for a good answer, a retry or a
 * call of Allow from outside. The first ping needs such a call, too.
 */
#include "game/launchpad/lobby/ConnectionWatch.h"

#include "game/api/Network.h"
#include "game/ui/popup/CommonPopUps.h"

namespace launchpad {

using api::ConnectionResult;

void ConnectionWatch::OnFrame() {
    // While pings are not allowed, the time doesn't add up either.
    if (!pingAllowed_ || (sinceLastPing_ += Time().FrameTime()) <= pingDelay) return;
    sinceLastPing_ = 0;
    pingAllowed_ = false;
    api::Network::IsAvailable(WhileAlive(this, &ConnectionWatch::OnAnswer));
}

void ConnectionWatch::OnAnswer(ConnectionResult result) {
    switch (result) {
        case ConnectionResult::Working:
            CommonPopUps::HideInternetPopup();
            return Allow();
        case ConnectionResult::NetorkCardDisabled:
            return CommonPopUps::ShowNoInternetPopup();
        case ConnectionResult::CannotReachWebsite:
            return CommonPopUps::ShowNoInternetPopup(WhileAlive(this, &ConnectionWatch::OnRetryInternet));
    }
}

void ConnectionWatch::OnRetryInternet() {
    constexpr float secondsUntilPing = 0.7f;
    LogLine("Force retry.");
    Allow();
    // With the default delay of 5 the count resumes at 4.3, so the next ping follows after about
    // 0.7 seconds.
    sinceLastPing_ = pingDelay - secondsUntilPing;
}

}
