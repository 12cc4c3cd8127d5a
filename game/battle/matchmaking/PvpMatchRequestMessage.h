/*
 * Carries what a search tells the server about its game, event and player, and the attempt it is
 * on. A search builds one message from its BattleSession with its first request and sends the same
 * object again for later attempts, changing only the attempt count and, after a partial match, the
 * match id. The fields have defaults, so an empty message can be made too, and RECORD repeats
 * their names below the struct.
 */
#pragma once

#include "game/authentication/LeanUser.h"
#include "game/battle/flow/PvpUserEntryInfo.h"
#include "game/battle/ping/PingUtility.h"
#include "game/gameContent/data/GameModeData.h"
#include "game/messaging/ILSMessage.h"

namespace battle {

// The name is enough here, because the session is taken only by reference.
class BattleSession;

// EnumName turns these names into the text of `command`, so renaming a value changes what is sent.
ENUM(MatchmakingReqCommand, MATCH_REQ, GAME_REMATCH, GAME_REMATCH_DENIED)

/// Asks the server for an opponent. All attempts of one search carry the same `requestId`.
struct PvpMatchRequestMessage : messaging::ILSMessage {
    std::string command = EnumName(MatchmakingReqCommand::MATCH_REQ);
    std::string userId, requestId, pvpGameId;
    gameContent::GameMode gameMode{};
    bool isAsyncEvent = false;
    // Unset and 0 are two different states here, unlike in the plain counts around it.
    std::optional<int32_t> forcedAsyncPlayerCount;
    bool forceAsyncOnly = false;
    bool botsEnabled = false;
    std::optional<gameContent::BotConfig> botConfig;
    float affinityScore = 0;
    std::vector<int32_t> playerPreference;
    int32_t difficultyMinLevel = 0, difficultyMaxLevel = 7;
    int32_t maxAttempt = 0;
    std::string platform;
    int32_t currBoostCount = 0;
    /// From 1.
    int32_t currAttemptCount = 0;
    /// Of the latest partial match.
    Text matchId;
    Text rejectedUserId;
    std::optional<authentication::LeanUser> userModel;
    bool isAdminOnly = false;
    int32_t realMoneyFlag = 0, realRewardFlag = 0;
    int64_t maxBotScore = 0;
    int32_t entryFeeIndex = 0, maxEntryCount = 0, tournyLevel = 0;
    bool fueUser = false;
    int32_t dsi = -1;
    bool isPayer = false;
    std::string currency;
    Decimal deposit, winning;
    std::string appVersion;
    /// The player's first async match for real money, and for the game's own currencies.
    bool rc1stAsync = false, vc1stAsync = false;
    double cashMeanSkill = 0, cashStandardDeviation = 0, nonCashMeanSkill = 0, nonCashStandardDeviation = 0;
    PingTimes pingServerMap;
    std::optional<bool> asyncBotMatchEnabled;
    std::vector<std::string> poolNames;
    int32_t occurenceId = 0;
    PvpUserEntryInfo pvpUserEntryInfo;
    bool isSyncTournamentMode = false;
    int64_t startTimeForLiveGameEvent = 0;
    // Can be absent, or present and empty; a reader has to check for both.
    std::optional<std::vector<gameContent::FixedBotConfigRequest>> fixedBotConfigRequestList;

    PvpMatchRequestMessage() = default;
    /// The session needs an event.
    PvpMatchRequestMessage(const BattleSession& session, int32_t maxAttemptCount, int32_t boostCount);

    // Returns the stored text, not the enum, so a message whose `command` was changed reports the
    // new one.
    std::string GetCommand() const override { return command; }
    std::string GetUserId() const override { return userId; }
    std::string GetJsonString() const override;

private:
    void DescribeGame(const BattleSession& session);
    void DescribeEvent(const BattleSession& session);
    void DescribePlayer(const BattleSession& session);
};
// Holds each field of the struct once, in the order of declaration. A new field has to be entered
// here as well as above. Only gameMode is marked ByName.
RECORD(PvpMatchRequestMessage, command, userId, requestId, pvpGameId, (gameMode, ByName), isAsyncEvent,
       forcedAsyncPlayerCount, forceAsyncOnly, botsEnabled, botConfig, affinityScore, playerPreference,
       difficultyMinLevel, difficultyMaxLevel, maxAttempt, platform, currBoostCount, currAttemptCount, matchId,
       rejectedUserId, userModel, isAdminOnly, realMoneyFlag, realRewardFlag, maxBotScore, entryFeeIndex, maxEntryCount,
       tournyLevel, fueUser, dsi, isPayer, currency, deposit, winning, appVersion, rc1stAsync, vc1stAsync,
       cashMeanSkill, cashStandardDeviation, nonCashMeanSkill, nonCashStandardDeviation, pingServerMap,
       asyncBotMatchEnabled, poolNames, occurenceId, pvpUserEntryInfo, isSyncTournamentMode, startTimeForLiveGameEvent,
       fixedBotConfigRequestList)

}
