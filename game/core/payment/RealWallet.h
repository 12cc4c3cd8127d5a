/*
 * Keeps a wallet as three separate amounts and adds them up on demand, so no stored total can fall
 * out of step with its parts.
 */
#pragma once

#include "engine/data/Decimal.h"
#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/bi/StrellBiParameterConstants.h"

namespace core {

ENUM(BlockchainStatus, PENDING, COMPLETED, FAILED)

/// The player's money in one currency.
struct RealWallet {
    Text currencyCode;
    Decimal depositAmount;
    Decimal bonusAmount;
    Decimal winningsAmount;
    /// The name of a `BlockchainStatus`.
    Text blockchainStatus;
    Text blockchainAddress;

    Decimal Balance() const { return depositAmount + bonusAmount + winningsAmount; }
    float BalanceNoDecimal() const { return Balance().ToFloat(); }
    // Winnings come before the bonus here: 10 deposited, 2 bonus and 3 won are sent as 10, 3, 2
    // and the total 15.
    bi::FloatParams GetBiData() const {
        return {{bi::Float3, depositAmount.ToFloat()},
                {bi::Float4, winningsAmount.ToFloat()},
                {bi::Float5, bonusAmount.ToFloat()},
                {bi::Float6, BalanceNoDecimal()}};
    }
};
RECORD(RealWallet, currencyCode, depositAmount, bonusAmount, winningsAmount, blockchainStatus, blockchainAddress)

}
