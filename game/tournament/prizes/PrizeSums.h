#pragma once

#include "game/gameContent/data/RangedReward.h"

namespace gameContent {
struct BattleEvent;
}

namespace tournament {

/// The first range of the event's table that holds this rank; null when none does.
const gameContent::RangedReward* PrizesFor(const gameContent::BattleEvent& event, int32_t rank);

/// Prizes added up by currency.
struct PrizeSums {
    using Ranges = std::vector<gameContent::RangedReward>;

    Decimal cash, bonus, tickets, coins, seasonal;
    /// Of the last winnings.
    Text currency;

    /// What one place wins. A virtual prize counts for each currency whose code its upper-cased type contains.
    static PrizeSums Of(const std::optional<TournamentReward>& real,
                        const std::vector<gameContent::VirtualEntryFee>& virtualRewards);
    /// The same for one place of each range.
    static PrizeSums EachRangeOnce(const Ranges& ranges);
    /// For every place of each range, but only its first virtual prize: tickets by their exact code, all else as coins.
    static PrizeSums AllPlaces(const Ranges& ranges);
};

}
