#pragma once

#include "game/tournament/prizes/TournamentLobbySinglePlayerReward.h"

namespace gameContent {
struct BattleEvent;
}

namespace tournament {

/// The rows of an event's prizes. Screens that show them derive from it.
struct PrizeTable {
    Ref<SceneObject> rewardItemHolder;
    Ref<TournamentLobbyPrizeReward> rewardItemTemplate;
    Ref<TournamentLobbySinglePlayerReward> rewardItemSinglePlayerTemplate;
    std::vector<Ref<TournamentLobbyPrizeReward>> addedEntries;

    /// Makes these parts as a list that takes the room that is left in a column.
    void MakePrizeTable(SceneObject& column);
    /// In place of those before. A run for one lists its scores from the last to the first.
    void ShowRows(const gameContent::BattleEvent& event);
    void ClearRows();
};

}
