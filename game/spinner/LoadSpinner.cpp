/*
 * Takes the spin button through waiting and ready. The remaining seconds come from stored values:
 * while they are positive a routine counts down with the button locked, and after that the button
 * unlocks and the badge is raised. A click locks the button and opens the wheel; when the wheel
 * closes, the wait is worked out anew.
 */
#include "game/spinner/LoadSpinner.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/bi/ProfileViewBi.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"

namespace spinner {

namespace {

void SendNotification(bool show) { launchpad::StaticBadge::Send(launchpad::NewNotificationId::DAILY_SPINNER, show); }

}

Ref<LoadSpinner> LoadSpinner::Make(SceneObject& parent) {
    auto button = Tappable(parent, "SPIN", Tone::Gold());
    WithLoading(button);
    return button->Owner().Add<LoadSpinner>([&](LoadSpinner& launcher) {
        launcher.m_spinStatus = LabelOf(button);
        button->onClick.Add(&launcher, &LoadSpinner::OnSpinnerClicked);
    });
}

int64_t LoadSpinner::GetRemainingTimeToUnlockFreeSpin() {
    // Without a stored timer the spin is free now.
    if (!ReaderWriter::HasData(Constant::SPINNER_TIMER)) return 0;
    bool hasMoment = ReaderWriter::HasData(Constant::SPINNER_TIME_ELAPSED);
    // The stored length shrinks by the time since the stored moment: 3600 saved 600 seconds ago
    // leaves 3000. Without a moment it counts in full. An overdue timer gives a negative number.
    int64_t elapsed =
        hasMoment ? TimeUtility::GetServerTime() - ReaderWriter::GetInt(Constant::SPINNER_TIME_ELAPSED) : 0;
    return static_cast<int64_t>(ReaderWriter::GetFloat(Constant::SPINNER_TIMER)) - elapsed;
}

void LoadSpinner::SetSpinnerLauncher() {
    // Stopped first, so that an older countdown can't unlock the button in the middle of a new
    // one.
    timerRoutine.Stop();
    int64_t seconds = GetRemainingTimeToUnlockFreeSpin();
    if (seconds < 1) return OnTimerComplete();
    // A hidden button starts no countdown; OnEnabled comes back here when it is shown.
    if (Owner().ActiveInHierarchy()) StartRoutine(timerRoutine, IStartTimer(seconds));
}

Routine LoadSpinner::IStartTimer(int64_t seconds) {
    const int64_t end = TimeUtility::GetServerTime() + seconds;
    SendNotification(false);
    // Takes away the loading look that a click has left; the button stays locked while it counts.
    loadingButton->ShowLoading(false);
    loadingButton->SetInteractable(false);
    SetSpinStatusText(false);
    co_await CountDownTo(end, nullptr, nullptr, static_cast<int>(m_UpdateFrequency));
    OnTimerComplete();
}

void LoadSpinner::OnTimerComplete() {
    SetSpinStatusText(true);
    ActivateSpinner(true);
}

void LoadSpinner::SetSpinStatusText(bool spinTimerComplete) {
    m_spinStatus->text = spinTimerComplete ? ToUpper(Constant::SPINNER_TIMER_COMPLETE_TEXT) : "SPIN";
}

void LoadSpinner::ActivateSpinner(bool show) {
    loadingButton->ShowLoading(!show);
    loadingButton->SetInteractable(show);
    SendNotification(show);
}

void LoadSpinner::OnSpinnerClicked() {
    if (!PanelManager::CanOpen(PanelType::FortuneWheelPanel)) return;
    (*OnClicked)();
    spinnerClosed_ = OnSpinnerClosed->Add(WhileAlive(this, &LoadSpinner::SetSpinnerLauncher));
    ActivateSpinner(false);
    PanelManager::ShowContentPanel(PanelType::FortuneWheelPanel);
    profile::ProfileViewBi::Instance->SendEarnSectionFreeSpinClickEvent("Daily Spinner", "");
}

}
