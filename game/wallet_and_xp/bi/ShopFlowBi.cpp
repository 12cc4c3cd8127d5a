/*
 * Fills the numbered parameter slots of the shop's events. The shop view and the transaction event
 * share their common texts and the real balance, while the booster event fills its slots by
 * itself, from what its caller hands over.
 */
#include "game/wallet_and_xp/bi/ShopFlowBi.h"

#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace launchpad {

StrParams ShopFlowBi::GetCommonStringData(const Text& eventType, const Text& eventValue, const Text& eventContext) {
    return {{Str0, eventType},
            {Str1, eventValue},
            {Str2, eventContext},
            {Str3, *UiManager::TriggerSource},
            {Str10, wallet_and_xp::UserWalletService::GetUserRealCurrencyCode()}};
}

ShopFlowShopViewEvent::ShopFlowShopViewEvent(const Text& eventType, const Text& eventValue, const Text& eventContext) {
    strParams = GetCommonStringData(eventType, eventValue, eventContext);
    floatParams = {{Float6, wallet_and_xp::Wallet::Instance()->RealBalance().ToFloat()}};
}

// Builds a shop view event first and copies its base part, so the common texts and the balance in
// `Float6` come along. The body then has only the history's own slots to add.
ShopFlowTransactionEvent::ShopFlowTransactionEvent(const Text& eventType, const Text& eventValue,
                                                   const Text& eventContext, const Text&,
                                                   const std::vector<wallet_and_xp::WalletLedgerEntry>& walletEntries)
    : ShopFlowBi(ShopFlowShopViewEvent(eventType, eventValue, eventContext)) {
    // Tells whether the history is empty, so it is true exactly when `Int0` below is 0.
    strParams[Str5] = ToText(walletEntries.empty());
    intParams = {{Int0, static_cast<int32_t>(walletEntries.size())}, {Int1, 0}, {Int2, 0}};
}

// Unlike in the common texts, `Str3` is the caller's source and `Str10` the currency of the price,
// not the player's real one.
ShopFlowBoosterEvent::ShopFlowBoosterEvent(const Text& eType, const Text& eValue, const Text& eContext,
                                           const Text& tSource, const Text& productType, const Text& currentType,
                                           int32_t multiplier, int32_t duration, float balance, float spendAmount) {
    strParams = {{Str0, eType},   {Str1, eValue},      {Str2, eContext},
                 {Str3, tSource}, {Str9, productType}, {Str10, currentType}};
    intParams = {{Int1, duration}};
    floatParams = {{Float6, balance}, {Float10, spendAmount}, {Float11, float(multiplier)}};
}

}
