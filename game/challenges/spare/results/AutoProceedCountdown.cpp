/*
 * Counts unscaled time up to a total while the button's bar runs beside it as a tween of its own.
 * The elapsed time outlives the routine, so Start goes on after a Pause, until Rewind.
 */
#include "game/challenges/spare/results/AutoProceedCountdown.h"

namespace battle {

void AutoProceedCountdown::Start(Component& owner, const ButtonView& button, Model model, std::function<void()> onEnd) {
    auto total = static_cast<float>(model->GetAutoProceedNewGameTime());
    if (model->InsufficientBalance() || total <= 0 || model->GetAutoProceedNewGameAbTestVariant() <= 0) return;
    // With 2 of 5 seconds gone, the bar starts at 0.4 and fills in 3.
    button.AnimateLeftToRight(*elapsedTime, total);
    owner.StartRoutine(counting_, Count(elapsedTime, std::move(model), total, std::move(onEnd)));
}

void AutoProceedCountdown::Pause(const ButtonView& button) {
    counting_.Stop();
    button.PauseAnimation();
}

Routine AutoProceedCountdown::Count(std::shared_ptr<float> elapsed, Model model, float total,
                                    std::function<void()> onEnd) {
    while (*elapsed < total) {
        model->UpdateAutoCompleteTimeLeft(total - *elapsed);
        co_await NextFrame();
        *elapsed += Time().UnscaledFrameTime();
    }
    model->OnAutoProceed();
    onEnd();
}

}
