#pragma once

#include "engine/event/Event.h"
#include "game/match/abilities/GearAbilityUIButton.h"
#include "game/match/lesson/FueDrillCommon.h"
#include "game/match/lesson/PointingHand.h"

namespace fue {

/// Accompanies a new player's first match: says what it is about, and reminds him of his champ's abilities when he
/// forgets them. It changes nothing in the match.
class FueDrillPractice : public FueDrillCommon {
public:
    /// The match has begun; with the words that he reads, and the step's name.
    static inline Global<Event<const Text&, const Text&>> OnPracticeBegun;

    /// Above the abilities' buttons.
    Ref<PointingHand> handIcon;
    int32_t abilitiesActivated = 0;

    void Init(const FueStepData& data) override;
    void Run() override;
    void End() override;

private:
    Routine WaitForGameToStart();
    Routine CheckForSwipeUsed();
    Routine CheckForNoAbilitiesUsed();
    void OnActiveAbilityButtonClicked(Ref<match::GearAbilityUIButton> button, const std::string& target);
};

}
