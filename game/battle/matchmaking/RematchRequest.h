#pragma once

#include "game/authentication/LeanUser.h"
#include "game/gameContent/data/GameModeData.h"

namespace battle {

/// Asks the last opponent for another match, or turns him down. The server knows it; no screen sends it.
struct RematchRequest {
    Text opponentId, lastSessionId;
    bool botInitiated = false;
    Text command, userId, requestId, pvpGameId, appId, gameId;
    int32_t battleId = 0;
    gameContent::GameMode gameMode{};
    float affinityScore = 0;
    int32_t difficultyMinLevel = 0, difficultyMaxLevel = 0;
    Text platform, matchId;
    std::optional<authentication::LeanUser> userModel;
    bool fueUser = false;
    int32_t dsi = 0;
    bool isPayer = false;
    Text currency;
    Decimal deposit, winning;
    Text appVersion;
};
RECORD(RematchRequest, opponentId, lastSessionId, botInitiated, command, userId, requestId, pvpGameId, appId, gameId,
       battleId, (gameMode, ByName), affinityScore, difficultyMinLevel, difficultyMaxLevel, platform, matchId,
       userModel, fueUser, dsi, isPayer, currency, deposit, winning, appVersion)

}
