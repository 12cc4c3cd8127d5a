/*
 * Shapes the server's answer to a query for standings: the response wraps the standings, and these
 * hold the players' lines together with the tournament's settings. `TournamentSessionUseCase`
 * hands the response to its callbacks.
 */
#pragma once

#include "game/tournament/data/AsyncTournamentResult.h"
#include "game/tournament/data/AsyncTournamentResultMetaData.h"

namespace tournament {

/// The standings of one running tournament.
struct BattleSessionResult {
    Text BattleSessionGroupId;
    /// It is full with so many lines.
    int32_t ForcedAsyncPlayerCount = 0;
    // Can be absent even when there are lines, so test it first.
    std::optional<AsyncTournamentResultMetaData> MetaData;
    /// In no order.
    std::vector<AsyncTournamentResult> PlayerResultDataList;
};
RECORD(BattleSessionResult, (BattleSessionGroupId, "battleSessionGroupId"),
       (ForcedAsyncPlayerCount, "forcedAsyncPlayerCount"), (MetaData, "metaData"),
       (PlayerResultDataList, "playerResultDataList"))

struct TournamentSessionResponse {
    int64_t Id = 0;
    Text AppId, BattleSessionGroupId;
    // Shared, so the standings can be kept after the response is gone. Null until filled; test it
    // before use, as `OwnLine` does.
    std::shared_ptr<tournament::BattleSessionResult> BattleSessionResult;
    int64_t EventId = 0;
};
RECORD(TournamentSessionResponse, (Id, "id"), (AppId, "appId"), (BattleSessionGroupId, "battleSessionGroupId"),
       (BattleSessionResult, "battleSessionResult"), (EventId, "eventId"))

}
