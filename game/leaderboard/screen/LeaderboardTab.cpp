/*
 * Slides the leaderboard page in from beyond the screen and back out, and drives the screen
 * handler in step with it. Showing starts a fetch; hiding clears the handler at once, switches the
 * page off after the slide and tells the stored callback. The device's back button leads to the
 * same exit, but only while the page is enabled and so registered as a listener.
 */
#include "game/leaderboard/screen/LeaderboardTab.h"

#include "engine/input/Screen.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/platform/Engagement.h"
#include "game/leaderboard/screen/LeaderboardUIHandler.h"
#include "game/ui/panel/UiManager.h"

namespace leaderboard {

namespace {

/// Where the page's middle is, in screen widths.
constexpr float OnScreen = 0.5f, OffScreen = 2;

float Pixels(float screenWidths) { return screenWidths * static_cast<float>(Screen::Current->width); }

}

void LeaderboardTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::Leaderboard);
    LaunchpadtabBase::ShowTab(triggerSource);
    leaderboardUIHandler->FetchData();
    (*Engagement::Current)->ShowInApp({"Leaderboard"});
    // With a screen 1000 pixels wide the page starts at 2000 and slides to 500.
    Place().SetPosition({Pixels(OffScreen), Place().Position().y, 0});
    SlideTo(OnScreen);
}

void LeaderboardTab::HideTab() {
    // An inactive page needs no slide, but its handler is still cleared and the callback still
    // told.
    if (Owner().ActiveSelf()) {
        SlideTo(OffScreen);
        slide_.OnComplete(WhileAlive(this, [this] { Owner().SetActive(false); }));
    }
    leaderboardUIHandler->Clear();
    // The callback is emptied before it runs, so a second HideTab tells nobody.
    if (auto tell = std::exchange(onHide, nullptr)) tell(false);
}

void LeaderboardTab::SlideTo(float screenWidths) {
    // The earlier slide is stopped first, so that two of them don't pull at the same page.
    slide_.Kill();
    slide_ = Tween::MoveX(Owner(), Pixels(screenWidths), TWEEN_DURATION).Ease(Ease::InOutCirc);
}

bool LeaderboardTab::OnDeviceBack() {
    HideTab();
    return true;
}

void LeaderboardTab::OnEnabled() { DeviceBackManager::RegisterListener(this); }
void LeaderboardTab::OnDisabled() { DeviceBackManager::UnregisterListener(this); }

}
