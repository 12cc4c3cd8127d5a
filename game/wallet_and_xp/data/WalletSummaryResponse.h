#pragma once

#include <vector>

#include "game/core/payment/RealWallet.h"
#include "game/wallet_and_xp/data/VirtualWallet.h"

namespace wallet_and_xp {

/// All that a player has.
struct WalletSummaryResponse {
    /// The main one of the real wallets.
    RealWallet realWallet;
    std::vector<RealWallet> realWallets;
    std::vector<VirtualWallet> virtualWallets;

    Decimal Balance() const { return realWallet.Balance(); }
};
RECORD(WalletSummaryResponse, realWallet, realWallets, virtualWallets)

}
