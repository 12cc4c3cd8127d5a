#pragma once

#include <optional>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// The player's tickets, and when the next one comes.
struct EnergyRegenInfo {
    /// Seconds of the server's clock.
    std::optional<int64_t> NextRegenTime;
    /// Seconds for each ticket.
    std::optional<int64_t> CurrentRegenRate;
    std::optional<int64_t> Amount;
    Text CurrencyType;
    std::optional<int64_t> Capacity;
};
RECORD(EnergyRegenInfo, (NextRegenTime, "nextRegenTime"), (CurrentRegenRate, "currentRegenRate"), (Amount, "amount"),
       (CurrencyType, "currencyType"), (Capacity, "capacity"))

}
