#pragma once

#include "engine/data/Decimal.h"
#include "game/Namespaces.h"

namespace wallet_and_xp {

/// How much of a fee each kind of the player's money pays.
struct WalletBreakDown {
    Decimal bonusWallet, depositWallet, winningWallet;

    Decimal GetTotal() const { return bonusWallet + depositWallet + winningWallet; }
};

}
