#pragma once

#include <functional>

#include "game/wallet_and_xp/fees/DeductResourceRequest.h"

namespace wallet_and_xp {

/// How the check of a fee ends. Each may be empty.
struct DeductionCallbacks {
    /// The player can pay. Nothing else is called then.
    std::function<void()> completion = nullptr;
    /// The buttons of the popup that leads to the shop.
    std::function<void()> walletRechargeClicked = nullptr, onClose = nullptr;
    /// He can't pay, and a popup was asked for.
    std::function<void()> onShow = nullptr;
    /// In place of that popup: what is missing, and the number of its currency's sprite in texts.
    std::function<void(Decimal shortfall, const std::string& spriteNumber)> onCustomPopup = nullptr;
};

/// Tells whether the player can pay for a match. Only the server takes the fee.
class IUserWalletService {
public:
    virtual ~IUserWalletService() = default;

    virtual void CheckDeductionRequest(DeductResourceRequest& deductRequest, const DeductionCallbacks& callbacks) = 0;
    /// Shows and reports nothing.
    virtual bool ShouldAllowMatchForRequest(const DeductRequests& requests) = 0;
};

}
