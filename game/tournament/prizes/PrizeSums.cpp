/*
 * Finds the prize range for a rank and adds up prizes by currency. Of and EachRangeOnce count one
 * place per range through AddPlace, while AllPlaces multiplies by the number of places. Real money
 * goes through AddReal in each case.
 */
#include "game/tournament/prizes/PrizeSums.h"

#include "engine/text/Strings.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/data/BattleEvent.h"

namespace tournament {

using gameContent::RangedReward;
using gameContent::VirtualEntryFee;

namespace {

void AddReal(PrizeSums& sums, const std::optional<TournamentReward>& real, int64_t places) {
    if (!real) return;
    // Added before the check for winnings, so a reward that is only a bonus still counts.
    if (real->bonusAmount) sums.bonus += real->bonusAmount->Amount() * places;
    if (!real->winningAmount) return;
    sums.cash += real->winningAmount->Amount() * places;
    sums.currency = real->winningAmount->currency;
}

void AddPlace(PrizeSums& sums, const std::optional<TournamentReward>& real,
              const std::vector<VirtualEntryFee>& virtualRewards) {
    const GameConfigManager& config = **GameConfigManager::Instance;
    AddReal(sums, real, 1);
    for (const VirtualEntryFee& prize : virtualRewards) {
        auto addIfIn = [&](const std::string& code, Decimal& sum) {
            // An empty code would be found in any text, so it is skipped. The code itself isn't
            // upper-cased and has to be so already: "GEM" matches the type "gem_blue".
            if (!code.empty() && Contains(ToUpper(prize.CurrencyType), code)) sum += prize.AmountValue();
        };
        addIfIn(config.GetTicketCurrency(), sums.tickets);
        addIfIn(config.GetVirtualCurrency(), sums.coins);
        addIfIn(config.GetSeasonalCurrencyKey(), sums.seasonal);
    }
}

}

const RangedReward* PrizesFor(const gameContent::BattleEvent& event, int32_t rank) {
    // Both bounds belong to the range. The result points into the event's own list and is valid
    // only as long as that list is.
    for (const RangedReward& range : event.RewardList())
        if (range.minRank <= rank && rank <= range.maxRank) return &range;
    return nullptr;
}

PrizeSums PrizeSums::Of(const std::optional<TournamentReward>& real,
                        const std::vector<VirtualEntryFee>& virtualRewards) {
    PrizeSums sums;
    AddPlace(sums, real, virtualRewards);
    return sums;
}

PrizeSums PrizeSums::EachRangeOnce(const Ranges& ranges) {
    PrizeSums sums;
    for (const RangedReward& range : ranges) AddPlace(sums, range.realReward, range.virtualRewards);
    return sums;
}

PrizeSums PrizeSums::AllPlaces(const Ranges& ranges) {
    PrizeSums sums;
    for (const RangedReward& range : ranges) {
        // Ranks 4 to 10 give 7 places, and a reversed range such as 5 to 3 gives -1, raised to 1.
        // Widening before the subtraction keeps it from overflowing 32 bits.
        int64_t places = std::max<int64_t>(int64_t(range.maxRank) - range.minRank + 1, 1);
        AddReal(sums, range.realReward, places);
        // The real prize has already been added at this point.
        if (range.virtualRewards.empty()) continue;
        const VirtualEntryFee& first = range.virtualRewards.front();
        // Compared exactly and with case, unlike in AddPlace. A first prize of 50 over 7 places
        // then adds 350 to one of the two sums.
        bool isTickets = first.CurrencyType == GameConfigManager::Instance->GetTicketCurrency();
        (isTickets ? sums.tickets : sums.coins) += first.AmountValue() * places;
    }
    return sums;
}

}
