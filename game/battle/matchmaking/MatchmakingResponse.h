/*
 * Describes the matchmaking messages as records whose field tables drive their reading. The
 * wrapper holds just the command, so the command can be read first and the message then read again
 * with the data type that belongs to it.
 */
#pragma once
// What the server sends on the matchmaking item.

#include "game/authentication/LeanUser.h"

namespace battle {

// Sent by name, so renaming a value changes the messages, while reordering the values doesn't.
ENUM(MMCommandType, MATCH_FOUND, PARTIAL_MATCH_FOUND, GAME_REMATCH, GAME_REMATCH_DENIED, ASYNC_MATCH_FOUND, PLAY_ASYNC,
     EVENT_LIMIT_REACHED, TOURNAMENT_FULL, WALLET_DEBIT_FAILED)

struct MatchmakingResponseWrapper {
    MMCommandType command{};
};
RECORD(MatchmakingResponseWrapper, (command, ByName))

template <class T>
struct MatchmakingResponse {
    MMCommandType command{};
    // Stays empty for a command that brings no data.
    std::optional<T> data;
};
// Written out by hand as a template, so that one table serves every data type.
template <class T>
void ListFields(const RecordOf<MatchmakingResponse<T>>*, RecordTable& table) {
    using Self = MatchmakingResponse<T>;
    table.Add<Self>("command", &Self::command, {FieldOption::ByName});
    table.Add<Self>("data", &Self::data);
}

struct MatchFoundResponse {
    Text matchId;
    /// Bots included.
    std::vector<authentication::LeanUser> players;
    /// The real-time server of the game session.
    Text tgtServerAddress;
    Text gameSessionId;
    int32_t gameDifficultyLevel = 0;
    Text pvpGameId, appId, gameSessionGroupId;
    /// The match server.
    Text gameServerAddress;
    std::vector<int64_t> botProfiles;
    Text botOutcome;
};
RECORD(MatchFoundResponse, matchId, players, tgtServerAddress, gameSessionId, gameDifficultyLevel, pvpGameId, appId,
       gameSessionGroupId, gameServerAddress, botProfiles, botOutcome)

struct RematchResponse {
    Text opponentId, pvpGameId, appId;
};
RECORD(RematchResponse, opponentId, pvpGameId, appId)

}
