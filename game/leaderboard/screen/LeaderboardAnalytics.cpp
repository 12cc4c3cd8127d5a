/*
 * Copies the server's answers into the values that analytics events carry. TakeRound brings the
 * player's standing and the times of the round, TakeEvent the name, limits and entry type of the
 * contest. They write different fields of the shared challenge, so they can be called in either
 * order and repeated on their own.
 */
#include "game/leaderboard/screen/LeaderboardAnalytics.h"

#include "engine/text/Strings.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/wallet_and_xp/XP.h"

namespace leaderboard {

namespace {

/// -1 without entry, 0 free, 1 for coins or tickets, 2 for real money.
int32_t MoneyGameFlag(const ChallengeLeaderBoardEventDto& event) {
    Json fee = event.EntryFeeList.empty() ? Json() : event.EntryFeeList.front();
    // The fee may arrive as JSON inside a string and is then parsed a second time.
    if (fee.IsText()) fee = fee.AsJson();
    if (fee.IsObject()) {
        const auto& settings = *GameConfigManager::Instance;
        std::string text = fee.ToString();
        // Searches the whole serialized fee, so a code is found under any key. Real money is
        // tested first and wins if several currencies occur.
        if (Contains(text, settings->GetRealCurrencyCode())) return 2;
        if (Contains(text, settings->GetVirtualCurrency()) || Contains(text, settings->GetTicketCurrency())) return 1;
    }
    return event.EntryType == "passive" ? -1 : 0;
}

}

void LeaderboardAnalytics::TakeRound(const SocialLeaderboardResponse& round) {
    const LeaderboardItem* self = round.SelfEntry();
    rank.fueEnabled = GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED);
    rank.userLevel = wallet_and_xp::XP::Level();
    rank.isRanked = self != nullptr;
    // Assigning a fresh value resets the other figures. A player who isn't in this round doesn't
    // keep his rank and winnings from the last one.
    rank.figures = {.lastReset = static_cast<int32_t>(round.startTime)};
    if (self) {
        rank.figures.rankGlobal = self->rank;
        rank.figures.userWinnings = self->amount;
    }
    // Converting a double outside the range of int32_t is undefined behaviour, so it is clamped
    // first: 3000000000 becomes 2147483647.
    metricValue = self ? static_cast<int32_t>(std::clamp<double>(self->amount, INT32_MIN, INT32_MAX)) : 0;
    challenge.userRank = rank.figures.rankGlobal;
    challenge.slotsFilled = static_cast<int32_t>(round.totalEntries);
    challenge.startTime = round.startTime;
    challenge.endTime = round.endTime;
}

void LeaderboardAnalytics::TakeEvent(const ChallengeLeaderBoardEventDto& event) {
    // An event without a key reports the defaults of an empty one.
    ChallengeKey key = event.ChallengeKey.value_or(ChallengeKey());
    title = event.ChallengeName;
    description = event.Description;
    challenge.leaderboardID = event.Id;
    challenge.challengeTask = key.ChallengeTask;
    challenge.cashFlag = key.CashFlag;
    challenge.groupType = event.GroupType;
    challenge.entryCurrency = event.EntryType;
    challenge.maxSlots = static_cast<int32_t>(event.MaxEntries);
    challenge.minSlots = static_cast<int32_t>(event.MinEntries);
    challenge.entryAmount = 0;
    challenge.rmgFlag = MoneyGameFlag(event);
}

}
