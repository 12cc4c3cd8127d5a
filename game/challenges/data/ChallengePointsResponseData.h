/*
 * Carries the player's points and milestones as plain data, with RECORD tying each member to its
 * key in the server's spelling.
 */
#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace challenges {

/// The season's points before and after a match.
struct ChallengePointsResponseData {
    Text UserId, AppId;
    int64_t LastCompletedMilestone = 0, LastRedeemedMilestone = 0;
    // Left as raw Json, unlike the typed lists in UserChallengesResponseData, so a reader has to
    // check their shape.
    Json UnclaimedMilestones, ClaimedMilestonesDataDto;
    int64_t CpPoints = 0, OldCpPoints = 0;
    Text NotifiedAppId;
};
RECORD(ChallengePointsResponseData, (UserId, "userId"), (AppId, "appId"),
       (LastCompletedMilestone, "lastCompletedMilestone"), (LastRedeemedMilestone, "lastRedeemedMilestone"),
       (UnclaimedMilestones, "unclaimedMilestones"), (ClaimedMilestonesDataDto, "claimedMilestonesDataDto"),
       (CpPoints, "cpPoints"), (OldCpPoints, "oldCpPoints"), (NotifiedAppId, "notifiedAppId"))

}
