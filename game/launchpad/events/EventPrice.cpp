/*
 * Turns a battle event's fees and rewards into the texts and sums that its cards show. A tag
 * carries its text together with the choice of picture, so `ShowOn` needs no further look at the
 * event. The tags and single prizes read just the front of a list, while `PrizePool` walks through
 * all ranges and multiplies each reward by the ranks that get it. Nothing is kept between calls.
 */
#include "game/launchpad/events/EventPrice.h"

#include "engine/ui/Image.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

using namespace gameContent;

namespace {

// An empty list or a missing amount still yields a virtual tag, only without text, so `ShowOn`
// leaves the picture visible.
EventPrice::Tag FirstOf(const std::vector<VirtualEntryFee>& amounts) {
    bool hasAmount = !amounts.empty() && amounts.front().Amount;
    return {hasAmount ? amounts.front().Amount->ToString() : "", true};
}

Decimal FirstPrizeIn(const BattleEvent& event, const std::string& currency) {
    if (event.RewardList().empty()) return 0;
    for (const VirtualEntryFee& reward : event.RewardList().front().virtualRewards)
        if (Contains(ToUpper(reward.CurrencyType), currency)) return reward.AmountValue();
    return 0;
}

}

void EventPrice::Tag::ShowOn(const Ref<Label>& label, const Ref<Image>& picture) const {
    SetText(label, text);
    SetVisible(picture, isVirtual);
}

EventPrice::Tag EventPrice::Fee(const BattleEvent& event) {
    return event.entryFee() ? Tag{event.entryFee()->GetFormattedAmount()} : FirstOf(event.virtualEntryFees());
}

std::optional<EventPrice::Tag> EventPrice::Prize(const BattleEvent& event) {
    // No entry by player count means no tag at all; an empty list for the deciding count still
    // gives an empty one.
    if (event.playerCountToRewardList.IsEmpty()) return std::nullopt;
    if (event.RewardList().empty()) return FirstOf({});
    const RangedReward& first = event.RewardList().front();
    return first.realReward ? Tag{CashPrize(event)} : FirstOf(first.virtualRewards);
}

std::string EventPrice::CashPrize(const BattleEvent& event) {
    return CurrencyUtility::GetCurrencyFormattedString(event.GetRealReward(2), event.GetRealCurrencyCode(), true);
}

Decimal EventPrice::TicketPrize(const BattleEvent& event) {
    return FirstPrizeIn(event, GameConfigManager::Instance->GetTicketCurrency());
}

Decimal EventPrice::CoinPrize(const BattleEvent& event) {
    return FirstPrizeIn(event, GameConfigManager::Instance->GetVirtualCurrency());
}

EventPrice::Pool EventPrice::PrizePool(const BattleEvent& event) {
    const GameConfigManager& config = **GameConfigManager::Instance;
    Pool pool;
    for (const RangedReward& range : event.RewardList()) {
        // Both ends count: ranks 2 to 5 are 4 winners. The minimum of 1 keeps a reversed range
        // from subtracting, and the wider type keeps the difference from overflowing.
        int64_t ranks = std::max<int64_t>(int64_t(range.maxRank) - range.minRank + 1, 1);
        for (const VirtualEntryFee& reward : range.virtualRewards)
            (reward.CurrencyType == config.GetTicketCurrency() ? pool.tickets : pool.coins) +=
                reward.AmountValue() * ranks;
        if (!range.realReward) continue;
        if (const auto& bonus = range.realReward->bonusAmount) pool.bonus += bonus->Amount() * ranks;
        if (const auto& winnings = range.realReward->winningAmount) {
            pool.cash += winnings->Amount() * ranks;
            pool.currency = winnings->currency;
        }
    }
    if (config.IsCryptoApp()) pool.cash = Normalize(pool.cash);
    return pool;
}

// Drops one decimal place at a time while the value stays equal. 10.50 becomes 10.5, and stops
// there because rounding to a whole number would change it.
Decimal EventPrice::Normalize(Decimal amount) {
    while (amount.Scale() > 0 && amount.Round(amount.Scale() - 1) == amount) amount = amount.Round(amount.Scale() - 1);
    return amount;
}

}
