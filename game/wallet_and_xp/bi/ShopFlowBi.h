#pragma once

#include <vector>

#include "game/bi/BiEvent.h"
#include "game/wallet_and_xp/data/WalletLedgerEntry.h"

namespace launchpad {

/// Base of the events of the shop and the token wallet. Whoever makes one sends it.
class ShopFlowBi : public BiEvent {
public:
    static constexpr const char* SHOP_FLOW = "shop_flow";
    static constexpr const char* SHOP_VIEW = "shop_view";
    static constexpr const char* WALLET_VIEW = "wallet_view";
    static constexpr const char* TRANSACTION_HISTORY = "transaction_history";
    static constexpr const char* TRANSACTION_LOADED = "transactions_loaded";

    ShopFlowBi() : BiEvent(SHOP_FLOW) {}

    static StrParams GetCommonStringData(const Text& eventType, const Text& eventValue, const Text& eventContext);
};

class ShopFlowShopViewEvent : public ShopFlowBi {
public:
    ShopFlowShopViewEvent(const Text& eventType, const Text& eventValue, const Text& eventContext);
};

/// The token wallet's history. It names the `UiManager`'s trigger, not the given one.
class ShopFlowTransactionEvent : public ShopFlowBi {
public:
    ShopFlowTransactionEvent(const Text& eventType, const Text& eventValue, const Text& eventContext,
                             const Text& triggerSource,
                             const std::vector<wallet_and_xp::WalletLedgerEntry>& walletEntries);
};

/// A booster was bought, or couldn't be paid.
class ShopFlowBoosterEvent : public ShopFlowBi {
public:
    ShopFlowBoosterEvent(const Text& eType, const Text& eValue, const Text& eContext, const Text& tSource,
                         const Text& productType, const Text& currentType, int32_t multiplier, int32_t duration,
                         float balance, float spendAmount);
};

}
