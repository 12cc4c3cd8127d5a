#pragma once

#include "engine/text/Fill.h"
#include "game/tournament/prizes/TournamentLobbyPrizeReward.h"

namespace tournament {

/// One row of the prize table of a run for one: a score, and what it wins.
class TournamentLobbySinglePlayerReward : public TournamentLobbyPrizeReward {
public:
    using TournamentLobbyPrizeReward::Initialize;

    /// The index is the row's place in its table.
    void Initialize(const gameContent::RangedReward& rewardDetail, int levelScore, int index) {
        Owner().SetActive(true);
        UpdateScore(levelScore);
        UpdateWidgetTrophy(index);
        CreateRewards(rewardDetail);
    }
    void UpdateScore(int levelScore) { placeText->text = Fill("{0} points", levelScore); }
    void UpdateWidgetTrophy(int index) override { ShowTrophy(index); }
};

}
