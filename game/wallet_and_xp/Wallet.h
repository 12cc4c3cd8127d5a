#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/event/Event.h"
#include "game/common/lifetime/Singleton.h"
#include "game/core/payment/RealWallet.h"
#include "game/wallet_and_xp/data/VirtualWallet.h"

namespace core {
struct ProductCashItem;
}

namespace wallet_and_xp {

/// The player's balances as the server has last told them. The phone never subtracts anything itself.
class Wallet : public Singleton<Wallet> {
public:
    // One balance has changed.
    static inline Global<Event<const VirtualWallet&>> OnVirtualWalletUpdatedEvent;
    static inline Global<Event<const RealWallet&>> OnWalletUpdatedEvent;
    // A summary has come, whether or not it changed anything.
    static inline Global<Event<const std::vector<VirtualWallet>&>> OnVirtualWalletBulkUpdateEvent;
    static inline Global<Event<const std::vector<RealWallet>&>> OnWalletBulkUpdateEvent;
    /// For the rules of offers: `GetAllCurrencyDataForJsonLogic` has other figures now.
    static inline Global<Event<>> OnCurrencyDataChanged;

    /// By currency type.
    OrderedMap<std::string, VirtualWallet> virtualWalletsData;
    /// By currency code.
    OrderedMap<std::string, RealWallet> realWalletData;

    /// In the app's real currency.
    std::optional<RealWallet> GetWallet() const;
    /// The coins.
    std::optional<VirtualWallet> GetVirtualWallet() const;
    std::optional<VirtualWallet> GetVirtualWallet(std::string_view currencyType) const;
    // 0 without such a wallet.
    Decimal RealBalance() const { return GetWallet().value_or(RealWallet()).Balance(); }
    int32_t AmountOf(std::string_view currencyType) const { return virtualWalletsData.Get(currencyType).Amount; }

    // Only another total counts as a change. What the player never had before is kept without a word, but for a virtual
    // wallet that should be told.
    void SetWallet(const RealWallet& realWallet, bool shouldUpdateWallet);
    void SetVirtualWallet(const VirtualWallet& virtualWallet, bool shouldUpdateWallet);
    void BulkRealWalletUpdate(const std::vector<RealWallet>& list) { (*OnWalletBulkUpdateEvent)(list); }
    void BulkVirtualWalletUpdate(const std::vector<VirtualWallet>& list) { (*OnVirtualWalletBulkUpdateEvent)(list); }

    std::vector<VirtualWallet> GetAllVirtualWallets() const;
    /// Without the shards that fit any champ.
    std::vector<VirtualWallet> GetAllShardsWalletList() const;
    int64_t GetTotalShardsBalance() const;
    static int64_t GetTotalCollectableBalance(const std::vector<VirtualWallet>& list);
    int64_t GetTotalCollectableBalance() const { return GetTotalCollectableBalance(GetAllVirtualWallets()); }
    Json GetAllCurrencyDataForJsonLogic() const;
    /// What isn't empty, for analytics.
    std::string GetAllCurrencyBalanceDataJson() const;

    // After a card payment.
    void OnPaymentSuccessful();
    void SaveConsumedPack(const ProductCashItem& productCashItem);

    void ResetEvent() {}
};

}
