#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// A finger on the way out of the quests, after a reward was claimed. Who leaves by himself doesn't need it.
class FueQuestBackTappyFinger : public LobbyStep {
public:
    Ref<Rect> backButton;

    FueQuestBackTappyFinger()
        : LobbyStep(Constant::FUE_QUEST_CLOSE_FINGER_TAP_STEP,
                    {.page = UiPage::Quests, .shows = Shows::Finger, .blocksBackKey = true}) {}

    void OnCreated() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return backButton; }
    void OnTargetTapped() override {}

private:
    void OnClaimRewardEvent() { isRewardClaimed_ = true; }
    void OnClosedChallengePanel();

    bool isRewardClaimed_ = false;
};

}
