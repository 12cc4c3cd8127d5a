/*
 * Reports the clicks and popups on a player's way to a payout. Both senders pass their texts to
 * SendWords, which adds whether a PayPal id is stored, the winnings in the wallet and the caller's
 * threshold.
 */
#include "game/settings/bi/WithdrawWinningsBi.h"

#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/wallet_and_xp/Wallet.h"

namespace settings {

void WithdrawWinningsBi::SendOptionClicked(const Text& buttonName, const Text& trigger, float withdrawThreshold) {
    SendWords({{Str0, StrellBiConstants::BI_CLICK}, {Str1, buttonName}, {Str2, trigger}}, withdrawThreshold);
}

void WithdrawWinningsBi::SendPopupReceived(const Text& popupName, const Text& trigger, const Text& viewButtons,
                                           float withdrawThreshold) {
    SendWords({{Str0, StrellBiConstants::BI_POPUP}, {Str1, popupName}, {Str2, trigger}, {Str5, viewButtons}},
              withdrawThreshold);
}

// Looks only at whether something is stored under the key, not at what it is.
bool WithdrawWinningsBi::isPaypalAdded() { return !ReaderWriter::GetData("PAYPAL_ID_KEY").IsEmpty(); }

// Without a real wallet the winnings are those of a default RealWallet. The conversion to float
// can lose digits, so the result suits reports, not sums of money.
FloatParams WithdrawWinningsBi::GetFloatData() {
    return {{Float4, wallet_and_xp::Wallet::Instance()->GetWallet().value_or(RealWallet()).winningsAmount.ToFloat()}};
}

void WithdrawWinningsBi::SendWords(const StrParams& words, float withdrawThreshold) {
    SendWith(*this, {.texts = Merged(words, {{Str6, ToText(isPaypalAdded())}}),
                     .floats = Merged(GetFloatData(), {{Float7, withdrawThreshold}})});
}

}
