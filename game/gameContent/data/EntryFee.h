#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

/// A fee in real money.
struct EntryFee {
    /// How many percent of it may be paid from bonus money.
    std::optional<float> MaxBonusCutPercentage;
    std::optional<Decimal> Amount;
    Text Currency;
    /// The same for winnings.
    std::optional<float> MaxWinningsCutPercentage;

    Decimal AmountValue() const { return Amount.value_or(0); }
    float AmountNoDecimal() const { return AmountValue().ToFloat(); }
    /// "$2.50"
    std::string GetFormattedAmount() const;
};
RECORD(EntryFee, (MaxBonusCutPercentage, "maxBonusCutPercentage"), (Amount, "amount"), (Currency, "currency"),
       (MaxWinningsCutPercentage, "maxWinningsCutPercentage"))

/// A fee or a reward in one of the game's own currencies.
struct VirtualEntryFee {
    std::optional<Decimal> Amount;
    Text CurrencyType;

    Decimal AmountValue() const { return Amount.value_or(0); }
    float AmountNoDecimal() const { return AmountValue().ToFloat(); }
    /// "12,500"
    std::string GetFormattedAmount() const;
};
RECORD(VirtualEntryFee, (Amount, "amount"), (CurrencyType, "currencyType"))

/// What one entry costs.
struct EntryFeeList {
    std::optional<EntryFee> realAmount;
    std::vector<VirtualEntryFee> virtualAmountList;
};
RECORD(EntryFeeList, realAmount, virtualAmountList)

/// How often the player has entered an event, as the server counts.
struct EventCountDetail {
    int32_t eventId = 0;
    int32_t count = 0;
    int32_t occurenceId = 0;
    /// In the current occurrence.
    int32_t occurenceCount = 0;
    /// Of a mission: the player has had its prize.
    bool isWon = false;
};
RECORD(EventCountDetail, eventId, count, occurenceId, occurenceCount, isWon)

}
