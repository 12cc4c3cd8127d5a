#pragma once

#include <optional>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace gameInteraction {

struct MatchInfo;

ENUM(ZandorGameStatus, PLAYING, ENDED)
ENUM(EndTrigger, TIME_OUT, COMPLETE, FORCE_SUBMIT, DISCONNECTED, OPPONENT_LEFT)
ENUM(ZandorPlayerStatus, UNKNOWN, PLAYING, ENDED, ABANDONED)

/// One player's result.
struct EmbeddedGameBattleUser {
    /// What a record holds whose JSON lacks the members.
    EmbeddedGameBattleUser() = default;
    EmbeddedGameBattleUser(engine::Text userId, int score, int rank, int e_time, int e_score)
        : userId(std::move(userId)), score(score), rank(rank), expTime(e_time), expScore(e_score) {}

    engine::Text userId;
    int score = 0;
    /// 1 for the winner, -1 when not ranked.
    int rank = 0;
    ZandorPlayerStatus playerState = ZandorPlayerStatus::UNKNOWN;
    std::optional<int> expTime = 0;
    std::optional<int> expScore = 0;
};
RECORD(EmbeddedGameBattleUser, userId, score, rank, playerState, expTime, expScore)

/// How a match ended, as a game tells its host.
struct EmbeddedGameSummary {
    EmbeddedGameSummary() = default;
    /// Everybody of the match with this score and no rank.
    EmbeddedGameSummary(const MatchInfo* gameInfo, ZandorGameStatus gameState, EndTrigger endTrigger, int defaultScore);

    std::optional<EmbeddedGameBattleUser> myInfo;
    /// In the order of the match's opponents.
    std::optional<std::vector<EmbeddedGameBattleUser>> opponentArray;
    ZandorGameStatus status = ZandorGameStatus::PLAYING;
    EndTrigger endTrigger = EndTrigger::TIME_OUT;
};
RECORD(EmbeddedGameSummary, myInfo, opponentArray, status, endTrigger)

}
