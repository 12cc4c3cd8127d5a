#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/gear/popups/GearDetailsPopup.h"

namespace fue {

/// A finger on the cross that closes a piece's details, after its first upgrade. The list of gear closes with them.
class FueGearCloseTappyFinger : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_gear_close_tappy_finger";

    Ref<Rect> closeButton;

    FueGearCloseTappyFinger() : LobbyStep(StepName, {.shows = Shows::Finger, .blocksBackKey = true}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return closeButton; }
    void OnTargetTapped() override {}

private:
    void OnParticleVfxFinished() { isGearUpgraded_ = true; }
    void OnCloseGearDetailsPopup();

    bool isGearUpgraded_ = false;
};

}
