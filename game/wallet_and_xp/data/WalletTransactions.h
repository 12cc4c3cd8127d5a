/*
 * Plain records for bookings in real and in virtual money. Both share the base's fields and differ
 * in how they name the currency: real money by a code, virtual money by a type.
 */
#pragma once

#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// A booking that a debug build asks for.
struct WalletTransaction {
    Text appId, userId;
    Decimal amount;
    Text action, transactionId, description, deviceId;
};
RECORD(WalletTransaction, appId, userId, amount, action, transactionId, description, deviceId)

struct RealWalletTransactionObject : WalletTransaction {
    Text currencyCode;
};
RECORD_OF(RealWalletTransactionObject, WalletTransaction, currencyCode)

struct VirtualWalletTransactionObject : WalletTransaction {
    Text currencyType;
};
RECORD_OF(VirtualWalletTransactionObject, WalletTransaction, currencyType)

}
