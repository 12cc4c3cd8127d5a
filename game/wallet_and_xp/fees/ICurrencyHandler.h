/*
 * The common interface for checking a fee against one wallet. CheckDeductionRequest answers
 * through callbacks, while ShouldAllowMatchForRequest just returns its verdict.
 */
#pragma once

#include "game/wallet_and_xp/data/WalletBreakDown.h"
#include "game/wallet_and_xp/fees/IUserWalletService.h"

namespace wallet_and_xp {

/// Checks fees against one wallet, as that was when the handler was made.
class ICurrencyHandler {
public:
    // Virtual, so that a handler can be deleted through this base.
    virtual ~ICurrencyHandler() = default;

    virtual void CheckDeductionRequest(DeductResourceRequest& deductRequest, const DeductionCallbacks& callbacks) = 0;
    virtual WalletBreakDown GetWalletBreakdownForDeduction(Decimal amount, float bonusPercent,
                                                           float winningPercent) const = 0;
    virtual bool ShouldAllowMatchForRequest(const DeductResourceRequest& request) const = 0;

protected:
    // For derived handlers, so that each refusal reports and shows its popup in the same order.
    static void Refuse(DeductResourceRequest& request, Decimal shortfall, const std::string& spriteNumber,
                       const DeductionCallbacks& callbacks);
};

}
