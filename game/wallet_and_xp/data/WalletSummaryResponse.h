#pragma once

#include <optional>
#include <vector>

#include "game/core/payment/RealWallet.h"
#include "game/wallet_and_xp/data/Boost.h"
#include "game/wallet_and_xp/data/VirtualWallet.h"

namespace wallet_and_xp {

/// All that a player has.
struct WalletSummaryResponse {
    /// The main one of the real wallets.
    RealWallet realWallet;
    std::vector<RealWallet> realWallets;
    std::vector<VirtualWallet> virtualWallets;
    /// None from a back end that doesn't tell them.
    std::optional<Boosts> boosts;

    Decimal Balance() const { return realWallet.Balance(); }
};
RECORD(WalletSummaryResponse, realWallet, realWallets, virtualWallets, (boosts, OmitAbsent))

}
