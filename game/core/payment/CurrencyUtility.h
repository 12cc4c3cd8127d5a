#pragma once

#include <string>
#include <string_view>

#include "game/Namespaces.h"

namespace core {

class CurrencyUtility {
public:
    /// "$" for "USD" and for unknown codes; tokens have none.
    static std::string GetCurrencySymbol(std::string_view code);
};

}
