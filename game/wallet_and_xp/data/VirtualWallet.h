#pragma once

#include <optional>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "engine/text/Strings.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// The player's balance in one of the game's own currencies.
struct VirtualWallet {
    int32_t Amount = 0;
    /// Tickets have one.
    std::optional<int32_t> Capacity;
    Text CurrencyType;
    Text Type;

    bool IsCollectible() const { return EqualsIgnoreCase(Type, "Collectible"); }
    bool IsBelowCapacity() const { return Capacity && Amount < *Capacity; }
};
RECORD(VirtualWallet, Amount, Capacity, CurrencyType, Type)

}
