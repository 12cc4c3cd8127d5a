/*
 * Carries the optional list of per-user session summaries, where absent differs from empty.
 */
#pragma once

#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/battle/gameplay/data/GamePlayResponse.h"

namespace battle {

/// With GAME_RESULT.
struct SessionEndResponse {
    std::optional<std::vector<UserPvpSessionSummary>> sessionSummaries;
};
RECORD(SessionEndResponse, sessionSummaries)

}
