/*
 * A plain record of one ledger line, which ties an amount to the kind of money it changed, its
 * currency, its app and its time.
 */
#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

ENUM(WalletType, BONUS, WINNINGS, DEPOSIT)

/// One change of the player's real money.
struct WalletLedgerEntry {
    Text currencyCode;
    float amount = 0;
    Text appId;
    WalletType walletType{};
    Text description;
    int64_t timestamp = 0;
};
RECORD(WalletLedgerEntry, currencyCode, amount, appId, walletType, description, timestamp)

}
