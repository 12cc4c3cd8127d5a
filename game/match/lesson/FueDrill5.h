#pragma once

#include <memory>

#include "game/character/ItemList.h"
#include "game/match/abilities/GearAbilityUIButton.h"
#include "game/match/lesson/FueDrillCommon.h"

namespace fue {

/// Lends the champ gear with abilities, and asks the player to use them and to hit. It is worn by a copy of the champ's
/// record, so that the player's own is as before however the lesson ends.
class FueDrill5 : public FueDrillCommon {
public:
    std::shared_ptr<AudioClip> activityBtnAudioClip;
    int32_t abilitiesActivated = 0;
    int32_t requiredBallReturns = 4, requiredAbilityActivations = 4;
    std::string progressText =
        "<size=26>Returned shots: <color=#4712e6>{0}/{1}</color>\n"
        "Abilities activated: <color=#4712e6>{2}/{3}</color></size>";

    void Init(const FueStepData& data) override;
    void Run() override;
    void End() override;

private:
    Routine WaitForInput();
    Routine StartPractice();
    void SetupGear();
    void Wear(const character::Item& champ);
    void OnActiveAbilityButtonClicked(Ref<match::GearAbilityUIButton> button, const std::string& target);
    bool IsGoalMet() const {
        return ballsReturned >= requiredBallReturns && abilitiesActivated >= requiredAbilityActivations;
    }
    void ShowProgress() override;

    character::Item ownRecord_;
    Running practice_;
};

}
