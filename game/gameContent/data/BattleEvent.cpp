/*
 * Works out what an event pays and whether a tournament is full, and gives analytics its words and
 * flags. The reward methods start from RewardList; some look at each range once, while the totals
 * go through SumOverRanks and count every rank. The build's configuration names the currencies
 * that they compare with. SetEventCountDetail moves entryFeeIndex, on which both the fees and
 * IsTournamentFull depend.
 */
#include "game/gameContent/data/BattleEvent.h"

#include "game/api/AppModule.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"

namespace gameContent {

namespace {

const GameConfigManager& Build() { return **GameConfigManager::Instance; }

/// What `valueOf` gives each rank, added up over all ranks.
template <class F>
Decimal SumOverRanks(const std::vector<RangedReward>& ranges, F valueOf) {
    Decimal sum;
    // A range from rank 4 to 10 counts its value 7 times. The subtraction is done in 64 bits so
    // that it can't overflow, and a range whose ranks are reversed still counts once.
    for (const RangedReward& range : ranges)
        sum += valueOf(range) * std::max<int64_t>(int64_t(range.maxRank) - range.minRank + 1, 1);
    return sum;
}

/// Of the currency that analytics call so.
Decimal VirtualTotal(const std::vector<RangedReward>& ranges, std::string code) {
    // Rewards carry the wallet's own code, so the name used by analytics is turned back before the
    // search.
    if (code == Build().GetBiVirtualCurrency()) code = Build().GetVirtualCurrency();
    // Only the first reward of that currency in each range counts. The reward's type is put in
    // upper case but the code is not, so a code with lower-case letters finds nothing.
    return SumOverRanks(ranges, [&](const RangedReward& range) -> Decimal {
        for (const VirtualEntryFee& reward : range.virtualRewards)
            if (ToUpper(reward.CurrencyType) == code) return reward.AmountValue();
        return 0;
    });
}

// Gives no value both when the real amount is absent and when it is there without a number.
std::optional<Decimal> AmountOf(const std::optional<tournament::RealAmount>& real) {
    return real ? real->amount : std::nullopt;
}

}

int64_t BattleEvent::GetStartTimeForLiveGameEvent() const {
    return GetCurrentOrFutureStartTime(TimeUtility::GetServerTime());
}

// ---- entries

void BattleEvent::SetEventCountDetail(const EventCountDetail& eventCountDetail) {
    EventOccurenceDetail = eventCountDetail;
    int32_t count = std::max(eventCountDetail.occurenceCount, 0);
    // The index is stored before the event fires, so listeners see the new step, and an unchanged
    // count doesn't fire it. A negative count has become 0 by then.
    if (std::exchange(entryFeeIndex, count) != count) OnEntryFeeIndexChanged();
}

// With room for 10 and 10 players in, it is full for somebody who hasn't entered, open after 1 of
// 3 entries, and full again after the third. An unknown player count is taken as 0.
// isAsyncTournament has to come first, as it ensures that forcedAsyncPlayerCount has a value.
bool BattleEvent::IsTournamentFull() const {
    if (!isAsyncTournament() || (PlayerCount ? PlayerCount->Count : 0) < *forcedAsyncPlayerCount) return false;
    return maxEntryCount == 0 || entryFeeIndex < 1 || MaxAttemptExpired();
}

// ---- rewards

const std::vector<RangedReward>& BattleEvent::RewardList() const {
    static const std::vector<RangedReward> none;
    return playerCountToRewardList.IsEmpty() ? none : playerCountToRewardList.begin()->second;
}

bool BattleEvent::IsCashRewardBattle() const {
    return std::ranges::any_of(RewardList(), [](const RangedReward& range) { return range.realReward.has_value(); });
}

bool BattleEvent::IsTicketRewardBattle() const {
    return std::ranges::any_of(RewardList(), &HasTickets, &RangedReward::virtualRewards);
}

bool BattleEvent::IsCoinRewardBattle() const {
    return std::ranges::any_of(RewardList(), &HasCoins, &RangedReward::virtualRewards);
}

bool BattleEvent::IsCryptoRewardBattle() const { return IsCashRewardBattle() && Build().IsCryptoApp(); }

// Each range counts once, however many ranks it spans: ranks 1 to 3 with winnings of 5 and a bonus
// of 1 add 6, not 18.
Decimal BattleEvent::GetRealReward(int) const {
    Decimal sum;
    for (const RangedReward& range : RewardList()) {
        if (!range.realReward) continue;
        auto winnings = AmountOf(range.realReward->winningAmount), bonus = AmountOf(range.realReward->bonusAmount);
        if (winnings && bonus) sum += *winnings + *bonus;
    }
    return sum;
}

Decimal BattleEvent::GetBonusReward() const {
    Decimal sum;
    for (const RangedReward& range : RewardList())
        if (range.realReward) sum += AmountOf(range.realReward->bonusAmount).value_or(0);
    return sum;
}

const std::vector<VirtualEntryFee>* BattleEvent::GetVirtualReward(int) const {
    if (RewardList().empty()) return nullptr;
    const std::vector<VirtualEntryFee>& first = RewardList().front().virtualRewards;
    // A lone reward of 0 or less is nothing, but one without an amount still counts. A result that
    // isn't null is never empty, which GetRewardValue relies on when it takes the front.
    bool isNothing = first.empty() || (first.size() == 1 && first[0].Amount && *first[0].Amount <= 0);
    return isNothing ? nullptr : &first;
}

Decimal BattleEvent::GetRewardValue(int) const {
    if (IsCashRewardBattle()) return GetRealReward();
    return GetVirtualReward() ? GetVirtualReward()->front().AmountValue() : 0;
}

// The first range with a real reward decides, even if it has only a bonus; later ranges aren't
// asked.
Text BattleEvent::GetRealCurrencyCode() const {
    for (const RangedReward& range : RewardList())
        if (range.realReward) return range.realReward->winningAmount.value_or(tournament::RealAmount()).currency;
    return {};
}

std::string BattleEvent::GetRewardCurrencyCode() const {
    if (Text code = GetRealCurrencyCode(); !code.IsNone()) return code;
    if (!Build().IsCryptoApp()) return CommonConstants::USD_CURRENCY;
    return Build().configData->currencyData.empty() ? "RLY" : Build().GetRealCurrency().Id;
}

// Cash totals take the winnings alone and leave out the bonus, which GetRealReward includes.
Decimal BattleEvent::GetPrimaryTotalRewards() const {
    if (!IsCashRewardBattle()) return VirtualTotal(RewardList(), GetBiRewardCurrency());
    return SumOverRanks(RewardList(), [](const RangedReward& range) -> Decimal {
        return range.realReward ? AmountOf(range.realReward->winningAmount).value_or(0) : 0;
    });
}

Decimal BattleEvent::GetSecondaryTotalRewards() const { return VirtualTotal(RewardList(), GetSecondaryRewardCode()); }

// ---- analytics

std::string BattleEvent::GetBattleType() const {
    // Only the first placement is looked at, and it outranks the kind of event. An async event for
    // one player that is placed elsewhere is called "async".
    if (!placementDataList.empty() && placementDataList.front().placementLocation == PlacementLocation::Practice)
        return "single_player";
    if (isAsyncTournament()) return IsMultiEntryTournament() ? "multi_entry" : "single_entry";
    return isAsyncEnabled == true ? "async" : "battle";
}

Text BattleEvent::GetGameMode() const {
    const auto* mode = gameIdToGameDataMap.Find(api::AppModule::GetGameId());
    // Any parameters of the event's own settle the mode, with "RoundBased" for whatever matches
    // neither word. The selected game's mode is asked only when there are none.
    if (mode && !mode->gameSpecificParams.IsEmpty()) {
        if (ContainsIgnoreCase(mode->gameSpecificParams, "BattleMatchData")) return "racket_battle";
        return Contains(mode->gameSpecificParams, "TimeBased") ? "TimeBased" : "RoundBased";
    }
    auto game = StaticDataUseCase::Instance()->GameData();
    return game && game->selectedGameModeData ? Text(EnumName(game->selectedGameModeData->gameMode)) : Text();
}

int BattleEvent::GetEntryFlag() const {
    // A real fee hides the virtual ones: with a real fee of 0 the flag is 0, even if tickets are
    // charged too.
    if (entryFee()) return entryFee()->AmountValue() > 0 ? 2 : 0;
    return HasVirtualFee() ? 1 : 0;
}

// The two kinds add up, so cash with a virtual reward gives 3, which GetBiRewardFlag lowers to 2.
int BattleEvent::GetRewardFlag() const { return (GetRealReward() > 0 ? 2 : 0) + (GetVirtualReward() ? 1 : 0); }
int BattleEvent::GetBiRewardFlag() const { return std::min(GetRewardFlag(), 2); }

Text BattleEvent::GetBiEntryCurrency() const {
    if (entryFee()) return GetEntryCurrencyCode();
    return IsTicketEntryBattle() ? Build().GetTicketCurrency() : Build().GetBiVirtualCurrency();
}

// Cash goes before tickets and tickets before coins, so an event with several kinds is reported
// under the first of these.
std::string BattleEvent::GetBiRewardCurrency() const {
    if (IsCashRewardBattle()) return GetRewardCurrencyCode();
    if (IsTicketRewardBattle()) return Build().GetTicketCurrency();
    return IsCoinRewardBattle() ? Build().GetBiVirtualCurrency() : "";
}

std::string BattleEvent::GetSecondaryRewardCode() const {
    // Tickets are secondary only beside another main currency, as with cash and tickets. If they
    // are the main one already, the virtual currency is named, so that GetSecondaryTotalRewards
    // doesn't count the tickets again.
    bool isTicket = IsTicketRewardBattle() && GetBiRewardCurrency() != Build().GetTicketCurrency();
    return isTicket ? Build().GetTicketCurrency() : Build().GetBiVirtualCurrency();
}

}
