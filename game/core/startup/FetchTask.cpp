/*
 * Runs a task's fetches through a FetchRun and decides what the player sees when one fails. Each
 * attempt, the first or a retry, passes through Execute and so gets a fresh count.
 */
#include "game/core/startup/FetchTask.h"

#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/startup/FetchRun.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace splash {

Routine FetchTask::Execute(Completion OnComplete) {
    // The retry holds this pointer, so the task lives as long as the player may still ask for
    // another try. The task must therefore be owned by a shared pointer.
    auto self = std::static_pointer_cast<FetchTask>(shared_from_this());
    // The retry gets the plain completion and not the timed one. Each attempt is thus timed from
    // its own start, without timers wrapped in each other.
    Fetch(FetchRun(FetchCount(), [self, OnComplete] { self->Retry(OnComplete); }, Timed(OnComplete)));
    co_return;
}

void FetchTask::Retry(Completion OnComplete) { RoutineRunner::IStartRoutine(Execute(std::move(OnComplete))); }

// Status 0 offers the retry, and 403 shows the ban in place of other popups. Any other status
// waits for its turn and shows its number, for example "500", with quitting as the action.
void FetchTask::ShowFailure(int64_t code, std::function<void()> retry) {
    if (code == 0) return ui::CommonPopUps::AskToRetry(std::move(retry));
    if (code == 403) return ui::PopUp::Instead([] { ui::CommonPopUps::ShowYourAccountBanned(); });
    ui::PopUp::WhenFree([code] { ui::CommonPopUps::ShowContactSupport(std::to_string(code), &DeviceUtils::Quit); });
}

}
