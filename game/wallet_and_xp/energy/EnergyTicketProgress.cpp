/*
 * Shows the wait for the next ticket as a filling bar and a countdown. BeginRecharge activates the
 * object and starts two routines, one for the bar and one for the text; StopRecharge ends them by
 * deactivating it. Both routines read the time left from EnergyService, so several bars agree.
 * When the time is up, the bar's routine asks the server through UpdateEnergy.
 */
#include "game/wallet_and_xp/energy/EnergyTicketProgress.h"

#include "engine/event/WhileAlive.h"
#include "engine/tween/Tween.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/energy/EnergyService.h"

namespace wallet_and_xp {

namespace {

int64_t TimeLeft() { return EnergyService::Instance()->GetTimeLeftInSeconds(); }

}

Ref<EnergyTicketProgress> EnergyTicketProgress::Make(SceneObject& parent) {
    SceneObject& row = Row(parent, {.gap = 8});
    // Inactive until BeginRecharge, because being enabled makes the component ask the server.
    row.SetActive(false);
    return row.Add<EnergyTicketProgress>([&](EnergyTicketProgress& progress) {
        progress.energyProgressSlider = Grow(ProgressBar(row, Tone::Gold(), 16));
        progress.energyTimerText = WriteLine(row, "", Small, Tone::Dim());
        progress.shouldShowEnergyTimer = true;
    });
}

void EnergyTicketProgress::OnCreated() { SetVisible(energyTimerText, shouldShowEnergyTimer); }

void EnergyTicketProgress::UpdateEnergy() {
    if (updateUiOnly) return;
    EnergyService::Instance()->UpdateEnergy(WhileAlive(this, [this](int64_t code) {
        if (code != 200) return;
        SetProgress(TimeLeft(), false);
        // Restarted so that the new time is written now and not after a wait of up to a minute.
        if (IsRegenActive()) StartRoutine(energyTimerRoutine_, WriteTime());
    }));
}

void EnergyTicketProgress::BeginRecharge() {
    // Must come first, as IsRegenActive looks at the object. Under an inactive parent it stays
    // false, and no routine starts.
    Owner().SetActive(true);
    if (energyProgressSlider) energyProgressSlider->Set(0);
    if (!IsRegenActive()) return;
    StartRoutine(energyProgressRoutine_, FillBar());
    StartRoutine(energyTimerRoutine_, WriteTime());
}

void EnergyTicketProgress::StopRecharge() {
    Owner().SetActive(false); // which ends both routines
    energySetProgressTween_.Kill();
}

/// A server that doesn't bring the ticket is asked less and less often.
Routine EnergyTicketProgress::FillBar() {
    constexpr int64_t LongestPause = 60;
    for (int64_t pause = 1;;) {
        int64_t left = TimeLeft();
        SetProgress(left, true);
        if (left < 1) UpdateEnergy();
        // With 90 seconds left it sleeps 90, then asks and waits 1, 2, 4, 8, 16, 32 and from then
        // on 60 seconds, until a new time sets the pause back to 1.
        co_await Seconds(double(left < 1 ? pause : left));
        pause = left < 1 ? std::min(2 * pause, LongestPause) : 1;
    }
}

Routine EnergyTicketProgress::WriteTime() {
    while (shouldShowEnergyTimer) {
        // A hidden label is skipped, but the loop goes on and writes it at a later turn.
        if (energyTimerText && energyTimerText->Owner().ActiveInHierarchy())
            energyTimerText->text = GetTimeRemainingText();
        co_await Seconds(showEnergyWithSeconds ? 1 : 60);
    }
}

std::string EnergyTicketProgress::GetTimeRemainingText() const {
    // An overdue ticket reads as 0 seconds.
    int left = int(std::clamp<int64_t>(TimeLeft(), 0, INT32_MAX));
    return TimeUtility::ConvertSecondsToConditionalDayHrMinFormat(left, showEnergyWithSeconds, false, true);
}

void EnergyTicketProgress::SetProgress(int64_t timeLeftInSeconds, bool tweenToProgress) {
    const auto& info = EnergyService::Instance()->RegenInfo();
    // An empty rate also compares as less than 0, so this check covers both the dereference and
    // the division below.
    if (!energyProgressSlider || !info || info->CurrentRegenRate <= 0) return;
    float part = float(timeLeftInSeconds) / float(*info->CurrentRegenRate);
    // With a rate of 600 and 150 seconds left the bar stands at 0.75, and the tween takes it to 1
    // in those 150 seconds.
    energyProgressSlider->Set(Clamp01(timeLeftInSeconds >= 1 ? 1 - part : part));
    if (!tweenToProgress) return;
    energySetProgressTween_.Kill();
    energySetProgressTween_ = Tween::To(energyProgressSlider, &Slider::Value, &Slider::Set, 1,
                                        double(std::max<int64_t>(timeLeftInSeconds, 0)))
                                  .Ease(Ease::Linear);
}

}
