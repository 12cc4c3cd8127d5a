/*
 * Gathers what the server needs to find a match into one record, which is then written as JSON.
 * The constructor takes the identifiers and limits, and three methods add the game, the event and
 * the player. They fill separate fields, so their order doesn't matter. The session must already
 * have its game data, event and ping map, as these are read without a check.
 */
#include "game/battle/matchmaking/PvpMatchRequestMessage.h"

#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/wallet_and_xp/TrueSkill.h"

namespace battle {

using authentication::UserService;
using namespace gameContent;

PvpMatchRequestMessage::PvpMatchRequestMessage(const BattleSession& session, int32_t maxAttemptCount,
                                               int32_t boostCount)
    : userId(UserService::GetUserId()),
      requestId(BattleUtility::GetMatchRequestId(session.gameData->gameID, session.battleEvent->id)),
      pvpGameId(session.pvpGameId),
      maxAttempt(maxAttemptCount),
      currBoostCount(boostCount) {
    DescribeGame(session);
    DescribeEvent(session);
    DescribePlayer(session);
}

std::string PvpMatchRequestMessage::GetJsonString() const { return WriteJson(*this); }

void PvpMatchRequestMessage::DescribeGame(const BattleSession& session) {
    const GameData& game = *session.gameData;
    // Without a chosen mode both fields keep their defaults.
    if (const auto& mode = game.selectedGameModeData) {
        gameMode = mode->gameMode;
        isAdminOnly = mode->releaseState == ReleaseState::ADMIN;
    }
    playerPreference = game.PlayerCountPreferences();
    botsEnabled = game.IsBotEnabled();
    botConfig = game.GetBotConfig();

    // An event may override the game's settings one by one. If it sets just the lowest difficulty,
    // the bots and the highest difficulty stay as they were.
    const OverridablePlatformGameModeData* own = session.EventOverride();
    if (!own) return;
    botsEnabled = own->botsEnabled.value_or(botsEnabled);
    difficultyMinLevel = own->difficultyMinLevel.value_or(difficultyMinLevel);
    difficultyMaxLevel = own->difficultyMaxLevel.value_or(difficultyMaxLevel);
    if (!own->botConfig) return;
    botConfig = own->botConfig;
    // Filled from the event's bot settings alone; the game's own settings leave this list
    // untouched.
    fixedBotConfigRequestList = botConfig->fixedBotConfigRequestList;
}

void PvpMatchRequestMessage::DescribeEvent(const BattleSession& session) {
    BattleEvent& event = *session.battleEvent;
    // The setting may be unset, which counts as no.
    isAsyncEvent = event.isAsyncEnabled == true;
    forcedAsyncPlayerCount = event.forcedAsyncPlayerCount;
    isSyncTournamentMode = session.IsSyncTournamentMode();
    // Needs isSyncTournamentMode, set just above.
    forceAsyncOnly = event.isAsyncTournament() && !isSyncTournamentMode;
    realMoneyFlag = event.GetEntryFlag();
    realRewardFlag = event.GetRewardFlag();
    // Other events send 0, whatever index the event still holds.
    entryFeeIndex = event.IsMultiEntryTournament() ? event.entryFeeIndex : 0;
    maxEntryCount = event.maxEntryCount;
    // Both flags hold for an async event as long as the device has no record of such a game in
    // that currency. They use isAsyncEvent, so it must be set first.
    rc1stAsync = isAsyncEvent && !ReaderWriter::GetBool("REAL_CURRENCY_ASYNC_GAME_PLAYED");
    vc1stAsync = isAsyncEvent && !ReaderWriter::GetBool("VIRTUAL_CURRENCY_ASYNC_GAME_PLAYED");
    asyncBotMatchEnabled = event.asyncBotMatchEnabled;
    poolNames = event.GetNFTtraitRequired();
    occurenceId = event.EventOccurenceDetail ? event.EventOccurenceDetail->occurenceId : 0;
    startTimeForLiveGameEvent = event.GetStartTimeForLiveGameEvent();
}

void PvpMatchRequestMessage::DescribePlayer(const BattleSession& session) {
    bool isSignedIn = UserService::IsRegisteredUser();
    affinityScore = isSignedIn ? 100 : 0;
    // A registered player uses the account's currency; for a guest the kind of app decides.
    currency = isSignedIn                                   ? UserService::GetUserRealCurrencyCode()
               : GameConfigManager::Instance->IsCryptoApp() ? "QEL"
                                                            : "USD";
    platform = DeviceUtils::GetPlatformCode();
    appVersion = DeviceUtils::GetAppVersion();
    rejectedUserId = session.lastOpponentId;
    userModel = session.selfLeanModel;
    // The remote setting is asked for only while the first match is still to be completed.
    fueUser = !Utility::IsFueMatchCompleted() && GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED);
    pingServerMap = *session.pingMap;
    pvpUserEntryInfo = session.GetUserEntryInfo();

    // Skill is kept per game, with separate values for cash and other matches.
    auto skill = wallet_and_xp::TrueSkill::Get(session.gameData->gameID);
    cashMeanSkill = skill.cashMeanSkill;
    cashStandardDeviation = skill.cashStandardDeviation;
    nonCashMeanSkill = skill.nonCashMeanSkill;
    nonCashStandardDeviation = skill.nonCashStandardDeviation;
}

}
