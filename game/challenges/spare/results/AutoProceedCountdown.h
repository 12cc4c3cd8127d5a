#pragma once

#include "game/battle/results/MultiPlayerGameResultViewModel.h"
#include "game/challenges/spare/results/ButtonView.h"

namespace battle {

/// Counts down to the next match while its button fills: only for a player who can pay, and whose test says so.
class AutoProceedCountdown {
public:
    using Model = std::shared_ptr<MultiPlayerGameResultViewModel>;

    /// From where it was paused. `onEnd` runs after the model has heard of it, and never after the owner is gone.
    void Start(Component& owner, const ButtonView& button, Model model, std::function<void()> onEnd);
    void Pause(const ButtonView& button);
    void Rewind() { *elapsedTime = 0; }

private:
    static Routine Count(std::shared_ptr<float> elapsed, Model model, float total, std::function<void()> onEnd);

    std::shared_ptr<float> elapsedTime = std::make_shared<float>();
    Running counting_;
};

}
