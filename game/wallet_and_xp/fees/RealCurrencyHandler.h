#pragma once

#include "game/core/payment/RealWallet.h"
#include "game/wallet_and_xp/fees/ICurrencyHandler.h"

namespace wallet_and_xp {

/// Splits a fee in real money: bonus money pays first, up to its share; then deposits; then winnings, up to theirs.
class RealCurrencyHandler : public ICurrencyHandler {
public:
    explicit RealCurrencyHandler(RealWallet realWallet) : realWallet_(std::move(realWallet)) {}

    void CheckDeductionRequest(DeductResourceRequest& deductRequest, const DeductionCallbacks& callbacks) override;
    /// Its total is less than the fee when the player can't pay.
    WalletBreakDown GetWalletBreakdownForDeduction(Decimal amount, float bonusPercent,
                                                   float winningPercent) const override;
    bool ShouldAllowMatchForRequest(const DeductResourceRequest& request) const override {
        return Shortfall(request) <= 0;
    }

    Decimal TotalAllWalletContribution(Decimal amount, float bonusPercent, float winningPercent) const {
        return GetWalletBreakdownForDeduction(amount, bonusPercent, winningPercent).GetTotal();
    }
    /// The parts that aren't zero, then the fee.
    std::vector<DeductData> GetDataForDeductionPopup(Decimal amount, float bonusPercent, float winningPercent,
                                                     const std::string& currencyCode) const;

private:
    Decimal Shortfall(const DeductResourceRequest& request) const;

    RealWallet realWallet_;
};

}
