#pragma once

#include "game/battlepass/track/MilestoneHandler.h"
#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Explains the battle pass page by page, and ends with its offer.
class FueBattlePass : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_battle_pass";
    /// With a page's number: its text in the step's settings. The first page is the step's own dialog.
    static constexpr const char* DIALOG_KEY_PREFIX = "dialog_";

    Ref<battlepass::MilestoneHandler> milestoneHandler;

    FueBattlePass() : LobbyStep(StepName, {.page = UiPage::BattlePass, .endsWithAnyTap = true, .hasTrigger = true}) {}

protected:
    bool IsWanted() override;
    void OnShown() override { currentHintIndex_ = 0; }
    void OnContinue() override;

private:
    Routine OfferPass();

    int currentHintIndex_ = 0;
};

}
