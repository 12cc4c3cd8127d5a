#pragma once

#include <optional>
#include <string>

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/core/payment/CurrencyUtility.h"

namespace tournament {

/// An amount of real money.
struct RealAmount {
    std::optional<Decimal> amount;
    Text currency;

    Decimal Amount() const { return amount.value_or(0); }
    float AmountNoDecimal() const { return Amount().ToFloat(); }
    /// With the currency's symbol.
    std::string GetFormattedAmount() const {
        return CurrencyUtility::GetCurrencyFormattedString(Amount(), currency, true);
    }
};
RECORD(RealAmount, amount, currency)

/// The real money that a place wins, by the wallet into which it is paid.
struct TournamentReward {
    int64_t serialVersionUID = 0;
    std::optional<RealAmount> winningAmount;
    std::optional<RealAmount> bonusAmount;
};
RECORD(TournamentReward, serialVersionUID, winningAmount, bonusAmount)

}
