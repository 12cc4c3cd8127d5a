#pragma once

#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace character {

/// How far a bot moves along the match's list of bots at a difference of points (the player's minus its own).
struct AdaptiveBotConfig {
    int ScoreDifference = 0;
    int BotValueDifference = 0;
};
RECORD(AdaptiveBotConfig, ScoreDifference, BotValueDifference)

/// The rules of a match whose outcome was planned as named here.
struct AdaptiveBotConfigs {
    Text BotOutCome;
    std::vector<AdaptiveBotConfig> Config;
};
RECORD(AdaptiveBotConfigs, BotOutCome, Config)

/// How bots get better or worse during a match.
struct AdaptiveBotConfigOptions {
    std::vector<AdaptiveBotConfigs> Config;
};
RECORD(AdaptiveBotConfigOptions, Config)

}
