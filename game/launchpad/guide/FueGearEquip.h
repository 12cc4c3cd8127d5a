#pragma once

#include "game/launchpad/guide/GearCardStep.h"

namespace fue {

/// Points at the first piece that nobody wears, for a champ who wears nothing of its kind yet.
class FueGearEquip : public GearCardStep {
public:
    static constexpr const char* StepName = "gear_equip";

    FueGearEquip() : GearCardStep(StepName, true) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    /// The server has to agree first.
    void OnTargetTapped() override {}
    void OnShown() override;
    void OnHidden() override;

private:
    Ref<inventory::CharacterGearInfoCard> FreeCard() const;

    /// Tells of the piece, which only a later step explains.
    Ref<Button> manageButton_;
};

}
