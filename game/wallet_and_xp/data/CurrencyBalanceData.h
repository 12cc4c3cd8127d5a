#pragma once

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// A balance or a price as analytics list it.
struct CurrencyBalanceData {
    Text CurrencyName;
    Decimal Amount;
};
RECORD(CurrencyBalanceData, CurrencyName, Amount)

}
