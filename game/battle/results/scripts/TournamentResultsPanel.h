#pragma once

#include "game/battle/results/scripts/GameResultScreenPanel.h"

namespace launchpad {
struct EventModeSelectData;
}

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

/// The screen from which a tournament is entered.
class ITournamentLobby {
public:
    using Start = std::function<void(std::shared_ptr<gameContent::BattleEvent>)>;

    virtual ~ITournamentLobby() = default;
    virtual void Initialize(std::shared_ptr<launchpad::EventModeSelectData> data, Start start, bool withTransition) = 0;
};

/// The result with its ways out.
class DarizeTournamentResultsPanel : public TournamentResultsPanel {
public:
    void OnContinue() override { GoOn(false); }
    void OnHomeBack() override { GoHome(); }

protected:
    void PrepareTournamentLobby(Ref<Panel> panel) override;
};

}
