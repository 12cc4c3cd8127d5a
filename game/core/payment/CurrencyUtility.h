#pragma once

#include <string>
#include <string_view>

#include "engine/data/Decimal.h"
#include "game/Namespaces.h"

namespace core {

class CurrencyUtility {
public:
    /// "$" for "USD" and for unknown codes; tokens have none.
    static std::string GetCurrencySymbol(std::string_view code);
    /// All of the amount's own digits, without groups.
    static std::string GetCurrencyFormattedString(Decimal amount, std::string_view code, bool includeCurrencySymbol);
};

}
