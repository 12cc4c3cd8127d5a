#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/popups/GearDetailsPopup.h"

namespace fue {

/// A finger on the cross that closes a piece's details, after its first upgrade. The list of gear closes with them.
class FueGearCloseTappyFinger : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_gear_close_tappy_finger";

    Ref<Rect> closeButton;

    FueGearCloseTappyFinger() : LobbyStep(StepName, {.blocksBackKey = true}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override { return isGearUpgraded_; }
    Ref<Rect> Target() override { return closeButton; }
    void OnTargetTapped() override {}

private:
    void OnParticleVfxFinished() { isGearUpgraded_ = true; }
    void OnCloseGearDetailsPopup();

    bool isGearUpgraded_ = false;
};

}
