#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// A finger on the button that claims the first quest's reward.
class FueQuestClaimTappyFinger : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_quest_claim_tappy_finger";

    /// Holds the cards of the first quests; one whose reward waits comes first.
    Ref<SceneObject> kickoffContentHolder;

    FueQuestClaimTappyFinger()
        : LobbyStep(StepName, {.page = UiPage::Quests, .shows = Shows::Finger, .blocksBackKey = true}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    void OnTargetTapped() override;

private:
    void OnClaimRewardAvailableEvent() { isClaimOffered_ = true; }

    bool isClaimOffered_ = false;
};

}
