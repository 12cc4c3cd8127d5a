#pragma once

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Points at the quests' button on the home page when a first quest has a reward to claim.
class FuePlaygroundQuest : public LobbyStep {
public:
    /// In the places that the button may have; one shows.
    std::vector<Ref<Rect>> questButtons;

    FuePlaygroundQuest() : LobbyStep(Constant::FUE_PLAYGROUND_QUEST_STEP, {.page = UiPage::Playground}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    void OnTargetTapped() override { CompleteAt(UiPage::Quests); }
};

}
