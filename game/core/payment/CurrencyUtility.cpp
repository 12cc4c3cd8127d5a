/*
 * Puts display text together from an amount's digits and a symbol looked up in a short table.
 */
#include "game/core/payment/CurrencyUtility.h"

namespace core {

std::string CurrencyUtility::GetCurrencySymbol(std::string_view code) {
    constexpr std::pair<std::string_view, const char*> symbols[] = {
        {"USD", "$"}, {"BRL", "R$"}, {"MXN", "₱"}, {"INR", "₹"}, {"CAD", "$"},
        {"JPY", "¥"}, {"GBP", "£"},  {"EUR", "€"}, {"QEL", ""},  {"RLY", ""},
    };
    for (const auto& [known, symbol] : symbols)
        if (known == code) return symbol;
    // Reached when no entry matches exactly; case counts, so "usd" ends up here as well.
    return "$";
}

std::string CurrencyUtility::GetCurrencyFormattedString(Decimal amount, std::string_view code,
                                                        bool includeCurrencySymbol) {
    return (includeCurrencySymbol ? GetCurrencySymbol(code) : "") + amount.ToString();
}

}
