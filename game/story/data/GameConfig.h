#pragma once

#include <optional>

#include "game/Game.h"
#include "game/authentication/LeanUser.h"
#include "game/gameContent/data/BattleMatch.h"

namespace story {

/// What a stage changes in its match.
struct GameSpecificParams {
    /// Its level names the bot, and its game data holds the champ: see `StoryOpponent`.
    authentication::LeanUser OpponentModel;
    /// For a match in which points are health.
    std::optional<gameContent::BattleMatch> BattleMatchData;
    int32_t CourtIndex = 0, PointsToWin = 0;
    int32_t CpMultiplier = 0, SpFromEventMultiplier = 0;
};
RECORD(GameSpecificParams, (OpponentModel, "opponentModel"), BattleMatchData, (CourtIndex, "courtIndex"),
       (PointsToWin, "pointsToWin"), (CpMultiplier, "cpMultiplier"), (SpFromEventMultiplier, "spFromEventMultiplier"))

/// Only the first member is read; the others are carried as they came.
struct GameDataOverride {
    story::GameSpecificParams GameSpecificParams;
    Json imageDataList, difficultyMinLevel, difficultyMaxLevel, gameColor, roundCount, duration, playerCountPreferences,
        teamPlayerCountPreferences, bannerRulesText, socialConfig, botsEnabled, botConfig, winQualificationJson,
        maxPossibleScore, scoreHackDetectorJsonLogic, gameConfigId, gameConditionConfig, goalConditionConfig,
        storyModeGameParams, storyModeGameParamsJsonLogic, botStartProbability, botRematchProbability,
        trueSkillToBotRangeMapList, botLevelRateChange, teamMode;
};
RECORD(GameDataOverride, (GameSpecificParams, "gameSpecificParams"), imageDataList, difficultyMinLevel,
       difficultyMaxLevel, gameColor, roundCount, duration, playerCountPreferences, teamPlayerCountPreferences,
       bannerRulesText, socialConfig, botsEnabled, botConfig, winQualificationJson, maxPossibleScore,
       scoreHackDetectorJsonLogic, gameConfigId, gameConditionConfig, goalConditionConfig, storyModeGameParams,
       storyModeGameParamsJsonLogic, botStartProbability, botRematchProbability, trueSkillToBotRangeMapList,
       botLevelRateChange, teamMode)

struct GameConfig {
    story::GameDataOverride GameDataOverride;
};
RECORD(GameConfig, (GameDataOverride, "gameDataOverride"))

}
