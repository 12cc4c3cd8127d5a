#pragma once

#include <string>

#include "engine/data/Decimal.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// Sums of money as texts and as shares.
class WalletUtility {
public:
    static constexpr const char* USD_CURRENCY = "USD";

    /// "$2.50", "$1.50K", "999". Real money loses its sign.
    static std::string ConvertPrizeToString(Decimal prizeAmount, bool isRealCurrency,
                                            const std::string& fromCurrencyCode, bool includeCurrencySymbol,
                                            bool includeAbbrevation);
    static Decimal GetPercentageOfNSDecimalNumber(Decimal number, float percentage) {
        return Decimal::From(percentage) * number / 100;
    }
};

}
