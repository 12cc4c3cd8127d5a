/*
 * Reports how a player opens, closes and scrolls the transaction history, and his clicks to add
 * money there. Each sender lists only the texts of its own event and hands them to SendWords. That
 * method adds what the four have in common: whether the list is empty, the currency code, the
 * number of loaded transactions and the figures of the real wallet.
 */
#include "game/settings/bi/TransactionsPanelBi.h"

#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace settings {

namespace {

constexpr const char* History = "transaction_history";

}

void TransactionsPanelBi::SendViewOpenEvent(const Text& triggerSource, bool isEmpty, bool isOfferShown,
                                            int32_t loadedTransactions) {
    SendWords({{Str0, StrellBiConstants::BI_VIEW_OPEN},
               {Str1, History},
               {Str3, triggerSource},
               {Str6, LowerText(isOfferShown)}},
              isEmpty, loadedTransactions);
}

void TransactionsPanelBi::SendViewCloseEvent(bool isEmpty, int32_t loadedTransactions) {
    SendWords({{Str0, StrellBiConstants::BI_VIEW_CLOSE}, {Str1, History}}, isEmpty, loadedTransactions);
}

// A view has the history's name in Str1. An action, like this one, has its own name there, and the
// history moves to Str2.
void TransactionsPanelBi::SendAddMoneyClickEvent(bool isEmpty, int32_t loadedTransactions, const Text& eventValue) {
    SendWords({{Str0, StrellBiConstants::BI_CLICK}, {Str1, eventValue}, {Str2, History}}, isEmpty, loadedTransactions);
}

void TransactionsPanelBi::SendEventOnAdditionalTransactions(bool isEmpty, int32_t loadedTransactions) {
    SendWords({{Str0, StrellBiConstants::BI_STATUS_CHANGE},
               {Str1, "transactions_loaded"},
               {Str2, History},
               {Str3, "on_scroll"}},
              isEmpty, loadedTransactions);
}

// Fills Str5 and Str10 itself, so callers must keep these free. Without a real wallet the figures
// come from a default RealWallet, so the event still goes out.
void TransactionsPanelBi::SendWords(const StrParams& words, bool isEmpty, int32_t loadedTransactions) {
    SendWith(*this, {Merged(words, {{Str5, LowerText(isEmpty)},
                                    {Str10, wallet_and_xp::UserWalletService::GetUserRealCurrencyCode()}}),
                     {{Int0, loadedTransactions}},
                     wallet_and_xp::Wallet::Instance()->GetWallet().value_or(RealWallet()).GetBiData()});
}

}
