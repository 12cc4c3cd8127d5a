/*
 * Plain records for the two exchanges of a lone match: the answer to its start, the report of its
 * score and the answer to that. `SinglePlayViewLoadModel` turns them to and from JSON, and
 * `RECORD` lists the fields for that, so a new field belongs in both places.
 */
#pragma once
// What phone and server say at the start and at the end of a match that is played alone.

#include "game/battle/flow/PvpUserEntryInfo.h"
#include "game/battle/flow/UserPvpSessionSummary.h"

namespace battle {

struct SinglePlayerMatchInitResponse {
    Text battleSessionGroupId, sessionSubgroupId;
    /// The session was opened.
    bool status = false;
    std::vector<std::string> vfailedUserIds, validUserIds;
    std::vector<UserPvpSessionSummary> userPvpSessionSummaries;
    int32_t tournyLevel = 0, participationCount = 0, difficultyLevel = 0, entryFeeIndex = 0;
    Text gameSessionId;
};
RECORD(SinglePlayerMatchInitResponse, battleSessionGroupId, sessionSubgroupId, status, vfailedUserIds, validUserIds,
       userPvpSessionSummaries, tournyLevel, participationCount, difficultyLevel, entryFeeIndex, gameSessionId)

struct SinglePlayerMatchEndRequest {
    // Filled from the session's `matchId`, which the answer to the start has set.
    Text gameSessionId;
    std::optional<authentication::LeanUser> userModel;
    int32_t score = 0, entryFeeIndex = 0, tournyLevel = 0;
    Text platform;
    int32_t level = 0;
    // The default already fits a lone match, so the sender leaves it alone.
    PvPSessionType pvpSessionType = PvPSessionType::SINGLE_PLAY;
    std::optional<std::vector<int32_t>> gamePlayStats;
    // The flow's report after a round does not set this, so it goes out as false.
    bool gameAbandoned = false;
    /// Milliseconds, of whole seconds.
    int64_t gameDuration = 0;
    Text matchRequestId;
};
RECORD(SinglePlayerMatchEndRequest, gameSessionId, userModel, score, entryFeeIndex, tournyLevel, platform, level,
       pvpSessionType, gamePlayStats, gameAbandoned, gameDuration, matchRequestId)

struct SinglePlayerEndResponse {
    // The flow takes only these from the answer and hands them to the battle session.
    std::vector<UserPvpSessionSummary> sessionSummaries;
    Text battleSessionId;
    bool cashBattle = false;
    std::vector<RealCurrencyDebitTransactions> realCurrencyDebitTransactions;
};
RECORD(SinglePlayerEndResponse, sessionSummaries, battleSessionId, cashBattle, realCurrencyDebitTransactions)

}
