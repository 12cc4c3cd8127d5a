#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// How good the server thinks the player is at one game, and how unsure it is of that.
struct UserTrueSkillResponse {
    int64_t skillId = 0;
    Text gameId, appId, userId;
    double cashMeanSkill = 0, cashStandardDeviation = 0, nonCashMeanSkill = 0, nonCashStandardDeviation = 0;
};
RECORD(UserTrueSkillResponse, skillId, gameId, appId, userId, cashMeanSkill, cashStandardDeviation, nonCashMeanSkill,
       nonCashStandardDeviation)

}
