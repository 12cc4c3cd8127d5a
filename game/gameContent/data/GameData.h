/*
 * Describes one game as the server configures it and offers the questions that screens and
 * matchmaking ask of it. Answers on duration, rounds, colour, banner, player counts and bots look
 * at the selected mode first, through Mode. Changing selectedGameModeData therefore changes those
 * answers at once, as nothing is cached. Content addresses come from engineData, and session,
 * pause and tutorial rules from gameControlParams.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "game/gameContent/data/EngineData.h"
#include "game/gameContent/data/GameControlParams.h"
#include "game/gameContent/data/GameModeData.h"

namespace gameContent {

ENUM(Orientation, PORTRAIT, LANDSCAPE)
ENUM(Platform, iOS, Android)

struct PlatformData {
    Platform platform = Platform::iOS;
    /// Both ends are included.
    Text minAppVersion, maxAppVersion;
    std::vector<int32_t> shrinkSize, webViewResolution;
    Text shrinkShape;
};
RECORD(PlatformData, (platform, ByName), minAppVersion, maxAppVersion, shrinkSize, webViewResolution, shrinkShape)

/// Times are in seconds.
struct MatchMakingConfig {
    int32_t matchMakingTime = 0;
    std::optional<bool> forceAsyncOnly;
    std::optional<int32_t> retryTime;
    std::optional<int32_t> rematchWaitingTime;
    // When absent, GameData::GetBotLevelRange uses 1 to 4.
    std::optional<std::vector<int32_t>> botLevelRange;
    // When absent, GameData::GetDifficultyLevelRange uses 0 to 4.
    std::optional<std::vector<int32_t>> difficultyLevelRange;
};
RECORD(MatchMakingConfig, matchMakingTime, forceAsyncOnly, retryTime, rematchWaitingTime, botLevelRange,
       difficultyLevelRange)

struct DiffMulMap {
    int32_t additionalProp1 = 0, additionalProp2 = 0, additionalProp3 = 0;
};
RECORD(DiffMulMap, additionalProp1, additionalProp2, additionalProp3)

struct SkillConfig {
    int32_t defaultSkillRating = 0, flatSkillThreshold = 0, numGamesSkillRating = 0, minMultiplier = 0;
    DiffMulMap diffMulMap;
};
RECORD(SkillConfig, defaultSkillRating, flatSkillThreshold, numGamesSkillRating, minMultiplier, diffMulMap)

/// The server's configuration of one game. What the selected mode says holds over the game's own values.
struct GameData {
    int32_t id = 0;
    Text gameID;
    std::vector<std::string> enabledCountryCodes;
    EngineData engineData;
    Orientation orientation = Orientation::PORTRAIT;
    GameControlParams gameControlParams;
    Text appId, version, modifiedBy;
    // Used when the selected mode lists no counts of its own. Keep it ascending, because
    // GetMaxPlayer takes the last entry for the largest.
    std::vector<int32_t> supportedPlayerCounts;
    // Shared, so that the selected mode can be the same object as its entry here. An event
    // override put into it then shows in the list, too.
    std::vector<std::shared_ptr<GameModeData>> gameModeDataList;
    PlatformData platformData;
    // Used when the selected mode has none. The two are not merged.
    std::optional<BotConfig> botConfig;
    bool botsEnabled = false;
    std::optional<MatchMakingConfig> matchMakingConfig;
    /// One of the list, for the coming match.
    std::shared_ptr<GameModeData> selectedGameModeData;
    std::optional<int32_t> currentPlayersNumber;

    /// False also when a version can't be read.
    bool HasValidAppVersion() const;

    /// -1 for none.
    int32_t Duration() const { return Mode().duration.value_or(-1); }
    int32_t RoundCount() const { return Mode().roundCount.value_or(-1); }
    // Both a missing duration (-1) and a duration of 0 mean no timer.
    bool ShouldAddTimer() const { return Duration() > 0; }
    int32_t AcceptablePauseTime() const { return gameControlParams.acceptablePauseTime; }
    int32_t DisconnectionBufferTime() const { return gameControlParams.disconnectionBufferTime; }
    // The server's grace period is the same as the player's own.
    int32_t ServerDisconnectionBufferTime() const { return DisconnectionBufferTime(); }

    Color GameColor() const;
    std::string BannerImage() const;
    bool IsLandscapeReqd() const { return orientation == Orientation::LANDSCAPE; }

    /// Empty for a game without content.
    gameInteraction::PellmarGameData GetPayloadForMessaging() const;
    // Builds the whole payload to read one field, and is empty when the game has no content.
    std::string AssetNameForGame() const { return GetPayloadForMessaging().sceneAddress; }
    std::string MainSceneName() const { return AssetNameForGame(); }
    std::string AssetDownloadLink() const { return GetPayloadForMessaging().assetLocation; }

    // These six answers are the same for every game and read no configuration.
    bool TimerAddedInsideGame() const { return false; }
    bool ShouldWaitForShowResult() const { return false; }
    bool ShouldShowAllPlayersScoreOnGameExit() const { return false; }
    bool IsBackDisabled() const { return true; }
    bool ShouldShowGameResultOnPlayScreen() const { return true; }
    bool IsResetGameNeededAtStart() const { return true; }

    bool IsEligibleForTutorials() const;
    TutorialType GetTutorialType() const { return gameControlParams.tutorialData.tutorialType; }
    // Depends on the game alone; a mode can't override it.
    bool IsInHouseGameSession() const { return gameControlParams.gameSessionType == GameSessionType::InHouse; }
    bool IsNonScoreGame() const { return gameControlParams.isNonScoreGame; }
    bool IsScoringTimeBased() const { return gameControlParams.scoringType == ScoringType::TIMER; }

    const std::vector<int32_t>& PlayerCountPreferences() const;
    // True for the list {2} alone. With {2, 4} the player still has a choice, so this is false.
    bool Is2PlayerGame() const { return PlayerCountPreferences() == std::vector{2}; }
    /// 0 when no count is listed.
    int32_t GetMaxPlayer() const { return PlayerCountPreferences().empty() ? 0 : PlayerCountPreferences().back(); }
    // {2, 4} gives a maximum of 4 and so true; {2} and an empty list give false.
    bool IsNplayerGame() const { return GetMaxPlayer() > 2; }

    std::vector<int32_t> GetBotLevelRange() const;
    std::vector<int32_t> GetDifficultyLevelRange() const;
    // Both branches are stored members, so the reference stays valid as long as the game and its
    // selected mode do.
    const std::optional<BotConfig>& GetBotConfig() const { return Mode().botConfig ? Mode().botConfig : botConfig; }
    // A mode that says false switches bots off even where the game has them on.
    bool IsBotEnabled() const { return Mode().botsEnabled.value_or(botsEnabled); }

private:
    /// Without any value when no mode is selected.
    const OverridablePlatformGameModeData& Mode() const;
};
RECORD(GameData, id, gameID, enabledCountryCodes, engineData, orientation, gameControlParams, appId, version,
       modifiedBy, supportedPlayerCounts, gameModeDataList, platformData, botConfig, botsEnabled, matchMakingConfig,
       selectedGameModeData, currentPlayersNumber)

}
