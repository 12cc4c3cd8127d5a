/*
 * Describes the bots a match request asks for: a level range, optional maps and lists of levels,
 * or bots named one by one.
 */
#pragma once

#include <optional>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

ENUM(BotLogic, SINGLE_PLAYER, MULTI_PLAYER_AI)

/// One bot that the server should field.
struct FixedBotConfigRequest {
    Text botUserId;
    Text botChampId;
    Text botModelId;
};
RECORD(FixedBotConfigRequest, botUserId, botChampId, botModelId)

/// Which bots a match request asks for.
struct BotConfig {
    BotLogic botLogic = BotLogic::SINGLE_PLAYER;
    bool botsWithTrueSkills = false;
    int32_t botMinLevel = 0;
    int32_t botMaxLevel = 0;
    // Here and in the next two fields, a missing value can be told from an empty one.
    std::optional<OrderedMap<int32_t, int32_t>> multiPlayerBotConfig;
    // Entries can be missing as well as the list, so test both before reading a level.
    std::optional<std::vector<std::optional<int32_t>>> trueSkillLevels;
    std::optional<std::vector<FixedBotConfigRequest>> fixedBotConfigRequestList;
};
RECORD(BotConfig, (botLogic, ByName), botsWithTrueSkills, botMinLevel, botMaxLevel, multiPlayerBotConfig,
       trueSkillLevels, fixedBotConfigRequestList)

}
