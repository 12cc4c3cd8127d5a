#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace launchpad {

/// How a player has fared in one event.
struct ArenaBattleResponse {
    Text userId, eventId;
    int32_t noOfWins = 0, noOfLoss = 0, totalNoOfMatches = 0;
    Text appId;
};
RECORD(ArenaBattleResponse, userId, eventId, noOfWins, noOfLoss, totalNoOfMatches, appId)

}
