#pragma once

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace core {

/// The player's money in one currency.
struct RealWallet {
    Text currencyCode;
    Decimal depositAmount;
    Decimal bonusAmount;
    Decimal winningsAmount;
    /// "PENDING", "COMPLETED" or "FAILED".
    Text blockchainStatus;
    Text blockchainAddress;
};
RECORD(RealWallet, currencyCode, depositAmount, bonusAmount, winningsAmount, blockchainStatus, blockchainAddress)

}
