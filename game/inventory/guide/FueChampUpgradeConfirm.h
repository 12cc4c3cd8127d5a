#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Says what the champ's first upgrade has brought.
class FueChampUpgradeConfirm : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_champ_upgrade_confirm";

    FueChampUpgradeConfirm() : LobbyStep(StepName, {.view = UiPage::Result, .endsWithAnyTap = true}) {}

    void OnCreated() override;
    void OnDisabled() override;

protected:
    bool IsWanted() override { return isUpgraded_; }

private:
    /// The champ's own screen can upgrade him, too.
    void OnUpgradeSuccess(bool success) { isUpgraded_ = success && Owner().ActiveInHierarchy(); }

    /// On this result.
    bool isUpgraded_ = false;
};

}
