#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfoView.h"

namespace fue {

/// Points at the offer of the champ's next grade on a match's result. It ends when he has that grade.
class FueChampUpgrade : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_champ_upgrade";

    Ref<character::CharacterUpgradeInfoView> upgradeInfoView;

    FueChampUpgrade() : LobbyStep(StepName, {.view = UiPage::Result, .endsWithAnyTap = true, .deafSeconds = 1}) {}

    void OnDisabled() override;

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return upgradeInfoView->upgradeButton->Get<Rect>(); }
    /// The guide makes room for the question that comes, and is back if the answer is no.
    void OnTargetTapped() override { WaitAgain(); }
    void OnContinue() override;
    void OnShown() override;

private:
    void OnCharacterLevelUpSuccess(const std::string&) { Complete(); }

    /// The player has closed the words on this result.
    bool isPutOff_ = false;
    bool isListening_ = false;
};

}
