#pragma once

#include "game/wallet_and_xp/fees/ICurrencyHandler.h"

namespace wallet_and_xp {

/// Checks fees against the player's wallets. One that he doesn't have is empty.
class UserWalletService : public IUserWalletService {
public:
    void CheckDeductionRequest(DeductResourceRequest& deductRequest, const DeductionCallbacks& callbacks) override {
        GetCurrencyHandler(deductRequest)->CheckDeductionRequest(deductRequest, callbacks);
    }
    bool ShouldAllowMatchForRequest(const DeductRequests& requests) override;

    static WalletBreakDown GetRealWalletBreakdownForDeduction(Decimal amount, float bonusPercent, float winningPercent);
    static std::unique_ptr<ICurrencyHandler> GetCurrencyHandler(const DeductResourceRequest& request);
    /// Of the real wallet; without one, of the app.
    static std::string GetUserRealCurrencyCode();
};

}
