/*
 * Turns an amount into text for display: virtual currency as a whole number, real money through
 * the currency formatter, and from 1000 on in short form if asked.
 */
#include "game/wallet_and_xp/WalletUtility.h"

#include "game/core/payment/CurrencyUtility.h"
#include "game/core/text/IntExtensions.h"

namespace wallet_and_xp {

std::string WalletUtility::ConvertPrizeToString(Decimal prizeAmount, bool isRealCurrency,
                                                const std::string& fromCurrencyCode, bool includeCurrencySymbol,
                                                bool includeAbbrevation) {
    constexpr int AbbreviatedFrom = 1000;
    auto abbreviated = [](Decimal amount) {
        return IntExtensions::FormatUsingAbbrevation(amount.ToInt64(), AbbreviatedFrom);
    };
    // Virtual amounts keep their sign and show no currency symbol, whatever
    // `includeCurrencySymbol` says.
    if (!isRealCurrency) return includeAbbrevation ? abbreviated(prizeAmount) : ToText(prizeAmount.ToInt64());

    // The sign goes before the comparison; otherwise -1500 would count as less than 1000 and never
    // be shortened.
    Decimal amount = prizeAmount < 0 ? -prizeAmount : prizeAmount;
    if (amount < AbbreviatedFrom || !includeAbbrevation)
        return CurrencyUtility::GetCurrencyFormattedString(amount, fromCurrencyCode, includeCurrencySymbol);
    // The short form knows no currency, so the symbol is put in front here: 1500 in USD becomes
    // "$1.50K".
    return (includeCurrencySymbol ? CurrencyUtility::GetCurrencySymbol(fromCurrencyCode) : "") + abbreviated(amount);
}

}
