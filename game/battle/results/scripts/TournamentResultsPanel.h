#pragma once

#include "game/battle/results/scripts/GameResultScreenPanel.h"

namespace battle {

/// The result of one entry of a tournament. Its cards are filled when the server has listed the player's entries. The
/// opponent's card, in a container two levels above it, shows only where the players have met live.
class TournamentResultsPanel : public GameResultScreenPanel {
public:
    void NewGameClick() override;
    void OnContinue() override { OnLeaving(); }

protected:
    void UpdatePlayerCard() override;
    void CreateRewardValues() override;
    void OnLeaving() override;

private:
    void UpdateCards(const EntryResults& entryResults);
    void ShowOpponent(const EntryResults& entryResults, bool hasPlayerWon);
    void ShowOpponentContainer(bool show);
};

/// The result with its ways out.
class DarizeTournamentResultsPanel : public TournamentResultsPanel {
public:
    void OnContinue() override { GoOn(false); }
    void OnHomeBack() override { GoHome(); }
};

}
