#pragma once

#include "engine/data/Record.h"

namespace match {

class GameInstance;

/// What the machines of a battle tell each other after a round.
struct BattleRoundUpdate {
    uint32_t RallyLength = 0;
    int PlayerRallies = 0;
    int OpponentRallies = 0;
    int Rounds = 0;
    int PlayerPoints = 0;
    int OpponentPoints = 0;

    static BattleRoundUpdate CreateBattleRoundUpdate(const GameInstance& gameInstance);
    /// It comes over the network. False when no rally could have been that long.
    bool IsPossible() const;
};
RECORD(BattleRoundUpdate, RallyLength, PlayerRallies, OpponentRallies, Rounds, PlayerPoints, OpponentPoints)

}
