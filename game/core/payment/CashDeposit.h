#pragma once

#include <memory>

#include "engine/app/Global.h"
#include "game/Namespaces.h"
#include "game/core/payment/ProductCashItem.h"

namespace core {

struct RealWallet;

/// The deposit that the player has chosen, and the wallet that it goes to. The wallet takes the place of this one,
/// which knows neither.
class CashDeposit {
public:
    static inline Global<std::shared_ptr<CashDeposit>> Current{[] { return std::make_shared<CashDeposit>(); }};

    virtual ~CashDeposit() = default;

    virtual ProductCashItem CurrentItem() const { return {}; }
    /// It came from a special offer, which is then used up.
    virtual bool IsNudgePack() const { return false; }

    virtual void OnPaymentSuccessful() {}
    virtual void SaveConsumedPack(const ProductCashItem&) {}
    /// Screens hear of it.
    virtual void SetWallet(const RealWallet&) {}
};

}
