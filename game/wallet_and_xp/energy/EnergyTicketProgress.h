#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// A bar that is full exactly when the next ticket comes, and then asks for it.
class EnergyTicketProgress : public Component {
public:
    // Both may be absent.
    Ref<Label> energyTimerText;
    Ref<Slider> energyProgressSlider;
    bool shouldShowEnergyTimer = false;
    bool showEnergyWithSeconds = false;
    /// It never asks the server itself.
    bool updateUiOnly = false;

    /// A whole bar with its text, inactive at first.
    static Ref<EnergyTicketProgress> Make(SceneObject& parent);

    void BeginRecharge();
    void StopRecharge();
    bool IsRegenActive() const { return Owner().ActiveInHierarchy(); }
    void UpdateEnergy();
    std::string GetTimeRemainingText() const;
    void SetProgress(int64_t timeLeftInSeconds, bool tweenToProgress);

    void OnCreated() override;
    void OnEnabled() override { UpdateEnergy(); }

private:
    Routine FillBar();
    Routine WriteTime();

    TweenHandle energySetProgressTween_;
    Running energyTimerRoutine_, energyProgressRoutine_;
};

}
