#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Decimal.h"
#include "game/core/data/RewardsList.h"

namespace wallet_and_xp {

class Wallet;

/// One line of a price, and what the player has of it.
struct CostRow {
    gameContent::RewardType type{};
    Text currencyType, currencyCode;
    Decimal amount;
    /// None for what no wallet holds: a pass, real money of another kind.
    std::optional<Decimal> held;

    bool IsEnough() const { return !held || *held >= amount; }
    /// "1.50K"; "200/1.50K" when it isn't enough. Empty for what no wallet holds.
    std::string AmountText() const;
};

/// In the order of the costs. Null stands for a price that isn't known and has no rows.
std::vector<CostRow> CostRows(const gameContent::Costs* costs, const Wallet& wallet);

}
