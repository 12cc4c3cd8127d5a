#pragma once

#include "engine/ui/Label.h"
#include "game/ui/widgets/LoadingButton.h"

namespace spinner {

/// The button that opens the wheel for the free spin. Until that is due it waits, by what the wheel has stored.
class LoadSpinner : public Component {
public:
    static inline Global<Event<>> OnClicked;
    /// Raised by the wheel's panel.
    static inline Global<Event<>> OnSpinnerClosed;

    Ref<Label> m_spinStatus;
    /// Seconds between two looks at the clock.
    float m_UpdateFrequency = 1;

    /// For a row or a column.
    static Ref<LoadSpinner> Make(SceneObject& parent);
    /// In seconds.
    static int64_t GetRemainingTimeToUnlockFreeSpin();
    void SetSpinnerLauncher();
    void OnSpinnerClicked();

    void OnCreated() override { loadingButton = Get<LoadingButton>(); }
    /// Its countdown has ended while it was hidden.
    void OnEnabled() override { SetSpinnerLauncher(); }

private:
    void SetSpinStatusText(bool spinTimerComplete);
    Routine IStartTimer(int64_t seconds);
    void OnTimerComplete();
    void ActivateSpinner(bool show);

    Ref<LoadingButton> loadingButton;
    Running timerRoutine;
    Subscription spinnerClosed_;
};

}
