/*
 * Routes a fee to the handler for its kind of currency, built from the player's wallet at the time
 * of the call. The handler then does the checking and splitting, so the rules for each currency
 * stay out of this class.
 */
#include "game/wallet_and_xp/fees/UserWalletService.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/RealCurrencyHandler.h"
#include "game/wallet_and_xp/fees/VirtualCurrencyHandler.h"

namespace wallet_and_xp {

namespace {

RealWallet Money() { return Wallet::Instance()->GetWallet().value_or(RealWallet()); }

}

bool UserWalletService::ShouldAllowMatchForRequest(const DeductRequests& requests) {
    // Stops at the first fee that isn't covered; an empty list passes.
    return std::ranges::all_of(requests, [](const auto& request) {
        return GetCurrencyHandler(*request)->ShouldAllowMatchForRequest(*request);
    });
}

WalletBreakDown UserWalletService::GetRealWalletBreakdownForDeduction(Decimal amount, float bonusPercent,
                                                                      float winningPercent) {
    return RealCurrencyHandler(Money()).GetWalletBreakdownForDeduction(amount, bonusPercent, winningPercent);
}

std::unique_ptr<ICurrencyHandler> UserWalletService::GetCurrencyHandler(const DeductResourceRequest& request) {
    // Only keys are paid from a virtual wallet, found by the request's currency code. Any other
    // resource type is treated as real money.
    if (request.resourceType != ResourceType::key) return std::make_unique<RealCurrencyHandler>(Money());
    return std::make_unique<VirtualCurrencyHandler>(
        Wallet::Instance()->GetVirtualWallet(request.currencyCode).value_or(VirtualWallet()));
}

// The wallet that counts is the one kept under the app's code, so the two are the same.
std::string UserWalletService::GetUserRealCurrencyCode() { return GameConfigManager::Instance->GetRealCurrencyCode(); }

}
