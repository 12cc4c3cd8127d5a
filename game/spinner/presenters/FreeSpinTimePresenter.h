#pragma once

#include "game/spinner/presenters/DynamicTextPresenter.h"

namespace spinner {

/// Counts down to the next free spin, also while it is hidden, and then unlocks it. It stores the wait for the screens
/// that show it without the wheel.
class FreeSpinTimePresenter : public DynamicTextPresenter<float> {
public:
    /// With 1 it looks at the clock once a second, else in every frame.
    int m_UpdateFrequency = 2;

    void EndTimer();

    void OnCreated() override;

protected:
    Reactive<float>& GetReactiveValue(ModelLocator& locator) override;
    std::string Format(float seconds) const override;

private:
    void OnLastSpinTime(int64_t);
    Routine IStartTimer(float seconds);

    std::shared_ptr<FreeSpinModel> _freeSpinModel;
    Reactive<float> _remainingTime;
    Running countdown_;
};

}
