/*
 * Compares a fee with a single balance, so unlike real money there is no split and no percentage
 * to respect.
 */
#pragma once

#include "game/wallet_and_xp/data/VirtualWallet.h"
#include "game/wallet_and_xp/fees/ICurrencyHandler.h"

namespace wallet_and_xp {

/// Checks a fee in one of the game's own currencies.
class VirtualCurrencyHandler : public ICurrencyHandler {
public:
    static constexpr const char* TICKET_SPRITE_NUMBER = "10";
    static constexpr const char* COIN_SPRITE_NUMBER = "11";
    static constexpr const char* CONFIRM_KEY = "confirm";

    bool isAdsAllowed = true;

    explicit VirtualCurrencyHandler(VirtualWallet virtualWallet) : virtualWallet_(std::move(virtualWallet)) {}

    void CheckDeductionRequest(DeductResourceRequest& deductRequest, const DeductionCallbacks& callbacks) override;
    /// No real money pays any of it.
    WalletBreakDown GetWalletBreakdownForDeduction(Decimal, float, float) const override { return {}; }
    bool ShouldAllowMatchForRequest(const DeductResourceRequest& request) const override {
        // A fee equal to the balance passes. The refusal in CheckDeductionRequest relies on this
        // test, so the shortfall it reports is above zero.
        return request.deductAmount <= virtualWallet_.Amount;
    }

    static std::vector<DeductData> GetDataForDeductionPopup(Decimal amount);
    void OnWatchAdComplete() { isAdsAllowed = true; }

private:
    // Handed over at construction and not changed by this class, so the check and the shortfall
    // work from the same balance.
    VirtualWallet virtualWallet_;
};

}
