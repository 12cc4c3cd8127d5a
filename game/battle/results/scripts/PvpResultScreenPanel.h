#pragma once

#include "game/battle/results/scripts/GameResultScreenPanel.h"

namespace battle {

/// The result of a match of two, also of a mission of the story.
class PvpResultScreenPanel : public GameResultScreenPanel {
public:
    void Show() override;
    void NewGameClick() override;
    void OnContinue() override;
    void OnHomeBack() override { GoHome(); }

protected:
    void CreateRewardValues() override;
    void UpdatePlayerCard() override;

private:
    bool IsOpponentPending(bool isAsync) const;
};

}
