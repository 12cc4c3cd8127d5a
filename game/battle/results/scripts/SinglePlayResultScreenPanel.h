#pragma once

#include "game/battle/results/scripts/GameResultScreenPanel.h"

namespace battle {

/// The result of an event that is played alone.
class SinglePlayResultScreenPanel : public GameResultScreenPanel {
public:
    void Show() override;
    void NewGameClick() override;

protected:
    void CreateRewardValues() override;
};

/// The same with its ways out.
class DarizeSinglePlayResultScreenPanel : public SinglePlayResultScreenPanel {
public:
    void NewGameClick() override;
    void OnContinue() override { GoOn(false); }
    void OnHomeBack() override { GoHome(); }
    /// To the lobby's choice of contests.
    void ShowSelectMode();
};

}
