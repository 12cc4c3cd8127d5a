#pragma once

#include "game/launchpad/guide/GearCardStep.h"

namespace fue {

/// Points at the button that shows the first piece in full, once the champ wears something and its next grade can be
/// paid.
class FueGearManage : public GearCardStep {
public:
    static constexpr const char* StepName = "fue_gear_manage";

    FueGearManage() : GearCardStep(StepName) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    void OnTargetTapped() override {}
    void OnShown() override;
};

}
