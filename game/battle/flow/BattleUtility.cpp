/*
 * Builds and takes apart the ids that the battle flow shares with the servers, turns an event's
 * fees into deduction requests, reads the command of incoming messages and looks up games and
 * events. The functions keep no state of their own; the look-ups go to the records of
 * StaticDataUseCase, and GetGameData also changes the selected mode there. The ids form a chain:
 * GetPvpGameId fixes the order of the parts, and the functions that read a session id rely on that
 * order.
 */
#include "game/battle/flow/BattleUtility.h"

#include <cmath>

#include "engine/text/Strings.h"
#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/EntryFeeRequest.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/TimeUtils.h"
#include "game/core/configuration/Config.h"
#include "game/core/configuration/GameConstants.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/text/StringExtensions.h"
#include "game/gameContent/StaticDataUseCase.h"

namespace battle {

using namespace gameContent;

namespace {

std::string ItemName(const char* prefix, const std::string& subject, const std::string& userId) {
    return Join(std::vector<std::string>{prefix, subject, userId}, GameConstants::SUB_ITEM_DEL);
}

// Takes what stands before the first "-", or the whole id if there is none, and counts its parts
// from the end. With "_" as the delimiter, "prod_pellmar.darize_12_darize-7" gives "darize" for 0
// and "12" for 1. Counting from the end keeps the result right even if the app id contains the
// delimiter. Too few parts give an empty string.
std::string PartOfPvpGameId(const std::string& sessionId, size_t fromEnd) {
    auto parts = Split(sessionId.substr(0, sessionId.find('-')), GameConstants::DELEM);
    return fromEnd < parts.size() ? parts[parts.size() - 1 - fromEnd] : "";
}

/// Without this check a missing command would read as the first of its kind.
template <class Wrapper>
auto CommandOf(std::string_view message) {
    const Json json = Json::Parse(message);
    if (json["command"].IsNull()) throw JsonError("a message without a command");
    return FromJson<Wrapper>(json).command;
}

}

// A real fee rules out the virtual ones, so a match with both asks for money only. Each request
// shares ownership of the session. Without a session or an event the list is empty, just as for an
// event without fees.
wallet_and_xp::DeductRequests BattleUtility::GetDeductionRequest(const std::shared_ptr<BattleSession>& battleSession) {
    using wallet_and_xp::ResourceType;
    wallet_and_xp::DeductRequests requests;
    if (!battleSession || !battleSession->battleEvent) return requests;
    auto add = [&](ResourceType type, Decimal amount, float bonusPercent, float winningPercent, const Text& currency) {
        requests.push_back(std::make_shared<EntryFeeRequest>(type, battleSession, amount, bonusPercent, winningPercent,
                                                             currency, GetDummyRules(), "#2caa6e"));
    };
    if (const EntryFee* fee = battleSession->battleEvent->entryFee()) {
        // A missing percentage counts as 0.
        add(ResourceType::money, fee->AmountValue(), fee->MaxBonusCutPercentage.value_or(0),
            fee->MaxWinningsCutPercentage.value_or(0), fee->Currency);
        return requests;
    }
    for (const VirtualEntryFee& fee : battleSession->battleEvent->virtualEntryFees())
        add(ResourceType::key, fee.AmountValue(), 0, 0, fee.CurrencyType);
    return requests;
}

std::vector<std::string> BattleUtility::GetDummyRules() {
    return {"Have a good internet connection", "You will lose your fees if you drop out before completion"};
}

// The order of the list is the order of precedence: with a cash fee of 0, a ticket fee of 0, a
// coin fee of 50 and 20 points the result is 50.
Decimal BattleUtility::GetEntryFeeAmount(Decimal cashFee, Decimal ticketFee, Decimal coinFee, bool, Decimal cpPoint) {
    for (Decimal fee : {cashFee, ticketFee, coinFee, cpPoint})
        if (fee > 0) return fee;
    return 0;
}

// The event id and the game id have to stay the last two parts, because GetBattleIdFrom and
// GetGameIdFrom find them by their place from the end. The first "-" must not come before them
// either, as the reading stops there.
std::string BattleUtility::GetPvpGameId(int64_t eventId, const std::string& gameId) {
    return fmt::format("{}_{}_{}_{}", Config::GetEnvironmentName(), api::AppModule::GetAppId(), eventId, gameId);
}

// The time in milliseconds sets apart repeated requests of one user for the same game and event.
std::string BattleUtility::GetMatchRequestId(const std::string& gameId, int64_t eventId) {
    return fmt::format("{}-{}-{}-{}-{}", Config::GetEnvironmentName(), authentication::UserService::GetUserId(), gameId,
                       eventId, TimeUtils::CurrentTimeMillis());
}

std::string BattleUtility::GetMatchmakingSubscriptionItem(const std::string& pvpGameId, const std::string& userId) {
    return ItemName(GameConstants::MATCHMAKING_PREFIX, pvpGameId, userId);
}

std::string BattleUtility::GetGamePlaySubscriptionItem(const std::string& sessionId, const std::string& userId) {
    return ItemName(GameConstants::GAMESESSION_PREFIX, sessionId, userId);
}

std::string BattleUtility::GetGameIdFrom(const std::string& sessionId) { return PartOfPvpGameId(sessionId, 0); }
std::string BattleUtility::GetBattleIdFrom(const std::string& sessionId) { return PartOfPvpGameId(sessionId, 1); }

int32_t BattleUtility::GetMaxAttempts(int32_t remainingTime, int32_t retryTime) {
    // Rounds up so that a last, shorter interval still gets its attempt: 30 seconds with a retry
    // every 7 give 5. The division is done in double, since whole numbers would drop the remainder
    // before the rounding.
    return static_cast<int32_t>(std::ceil(static_cast<double>(remainingTime) / std::max(retryTime, 1)));
}

MMCommandType BattleUtility::GetMatchmakingResponseCommand(std::string_view message) {
    return CommandOf<MatchmakingResponseWrapper>(message);
}

GPResponseCommandType BattleUtility::GetGamePlayResponseCommand(std::string_view message) {
    return CommandOf<GamePlayResponseWrapper>(message);
}

PingUpdate BattleUtility::GetPingUpdateFromMessage(std::string_view message) { return FromJson<PingUpdate>(message); }

// The selection is made in the listed record itself, so everyone who holds that game sees the new
// mode. A game that lacks the mode gives null and keeps its former selection.
std::shared_ptr<GameData> BattleUtility::GetGameData(const std::string& gameID, GameMode mode) {
    const auto& games = StaticDataUseCase::Instance()->GameDataArray;
    auto game = std::ranges::find_if(games, [&](const auto& one) { return one && one->gameID == gameID; });
    if (game == games.end()) return nullptr;
    for (const auto& listed : (*game)->gameModeDataList) {
        if (!listed || listed->gameMode != mode) continue;
        (*game)->selectedGameModeData = listed;
        return *game;
    }
    return nullptr;
}

std::shared_ptr<BattleEvent> BattleUtility::GetBattleData(const std::string& gameID) {
    // The id is turned into text for the comparison, so a stored text that isn't a number simply
    // matches nothing.
    for (const auto& event : StaticDataUseCase::Instance()->BattleEvents)
        if (std::to_string(event->id) == gameID) return event;
    return nullptr;
}

std::shared_ptr<BattleEvent> BattleUtility::GetLastPlayedBattleEvent() {
    return GetBattleData(ReaderWriter::GetData(Constant::LAST_PLAYED_BATTLE));
}

std::string BattleUtility::GetWinScoreLogicBi(const BattleEvent& battleEvent) {
    const Text& logic = battleEvent.winScoreLogic;
    // An entry count of 0 reads as "best_score" whatever the event's logic says, so this test has
    // to come first. The comparison is exact, and a logic that matches none of the three names
    // falls through to "total_wins".
    if (battleEvent.maxEntryCount == 0 || logic == "BEST") return "best_score";
    if (logic == "TOTAL") return "total_score";
    return logic == "RECENT" ? "last_score" : "total_wins";
}

std::string BattleUtility::GetWinScoreLogicLabelText(const std::string& winScoreLogic) {
    // Wins need a label of their own, because the general form below ends in "score".
    if (EqualsIgnoreCase(winScoreLogic, "total_wins")) return "Total wins";
    return StringExtensions::ToFirstLetterUpper(winScoreLogic) + " score";
}

}
