/*
 * Gives prizes their currency tags, adds them up over all ranks of an event, and joins prize texts
 * into one line. A tag is set only together with an amount, so callers can tell a missing prize by
 * its empty tag.
 */
#include "game/leaderboard/list/Prizes.h"

#include "engine/text/Strings.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/text/StringExtensions.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace leaderboard {

std::string TaggedPrize::ToString(bool isRealMoney) const {
    return tag + wallet_and_xp::WalletUtility::ConvertPrizeToString(amount, isRealMoney, "USD", false, true);
}

CurrencyType CurrencyOf(const VirtualReward& prize) {
    bool isCoins = prize.CurrencyType == (*GameConfigManager::Instance)->GetVirtualCurrency();
    // Whatever isn't the configured virtual currency counts as tickets.
    return isCoins ? CurrencyType::VirtualCurrency : CurrencyType::TicketCurrency;
}

TaggedPrize Tagged(const VirtualReward& prize, InlineTextSpriteData& sprites) {
    return {sprites.GetFormat(CurrencyOf(prize)), prize.Amount};
}

std::array<TaggedPrize, 3> PrizePool(const ChallengeLeaderBoardEventDto& event, InlineTextSpriteData& sprites) {
    TaggedPrize real, coins, tickets;
    for (const RewardTier& tier : event.RewardList) {
        auto add = [&](TaggedPrize& total, CurrencyType currency, int64_t amount) {
            // The amount is per rank, and both ends of the tier are included: 500 for ranks 4 to
            // 10 adds 500 * (10 - 4 + 1) = 3500.
            total = {sprites.GetFormat(currency), total.amount + amount * (tier.MaxRank - tier.MinRank + 1)};
        };
        if (tier.RealReward) add(real, CurrencyType::RealCurrency, tier.RealReward->WinningAmount.AmountAmount);
        for (const VirtualReward& prize : tier.VirtualRewards) {
            CurrencyType currency = CurrencyOf(prize);
            add(currency == CurrencyType::VirtualCurrency ? coins : tickets, currency, prize.Amount);
        }
    }
    return {real, coins, tickets};
}

std::optional<std::string> JoinPrizes(std::vector<std::string> texts, int count, Color separatorColor) {
    // Callers pass three texts even for two prizes, so one must be a gap. "$5", "0" and "20" with
    // a count of 2 become "$5 | 20"; if no text is empty or "0", the count is wrong and nothing is
    // returned. Only the first gap is removed.
    if (count == 2) {
        auto missing = std::ranges::find_if(texts, [](const std::string& text) { return text.empty() || text == "0"; });
        if (missing == texts.end()) return std::nullopt;
        texts.erase(missing);
    } else if (count != 3 || texts[0].empty() || texts[1].empty()) {
        return std::nullopt;
    }
    return Join(texts, StringExtensions::ToColor(" | ", separatorColor));
}

}
