/*
 * Describes the answer to a fulfilled order, from which StripeService takes the credited sum for
 * its message and the wallet for the current deposit.
 */
#pragma once

#include "game/core/payment/RealWallet.h"

namespace core {

struct CreditedAmount {
    float amount = 0;
    Text currency;
};
RECORD(CreditedAmount, amount, currency)

/// What the server credited for a card payment.
struct ValidateOrderResponse {
    CreditedAmount creditedRealAmount;
    Text purpose;
    float paymentAmount = 0;
    RealWallet userRealWallet;
};
RECORD(ValidateOrderResponse, creditedRealAmount, purpose, paymentAmount, userRealWallet)

}
