#pragma once

#include "game/Game.h"

namespace battle {

/// What a player pays to enter a match, by the wallet that it comes from.
struct PvpUserEntryInfo {
    Text userId, currency;
    /// From deposits.
    Decimal amount;
    Decimal bonusAmount, winningsAmount;
    Text transactionId, purpose;
    std::optional<OrderedMap<std::string, std::string>> purposeInfo;
    int32_t realMoneyFlag = 0;
    Text platform;
};
RECORD(PvpUserEntryInfo, userId, currency, amount, bonusAmount, winningsAmount, transactionId, purpose, purposeInfo,
       realMoneyFlag, platform)

/// One debit in the answer to the end of a single-player match.
struct RealCurrencyDebitTransactions {
    Text userId;
    std::optional<int32_t> id, transactionId;
    Text platform;
};
RECORD(RealCurrencyDebitTransactions, userId, id, transactionId, platform)

}
