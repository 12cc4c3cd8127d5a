/*
 * The shared ending for a fee that can't be paid: report it, show one popup, then tell the caller.
 */
#include "game/wallet_and_xp/fees/ICurrencyHandler.h"

#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace wallet_and_xp {

void ICurrencyHandler::Refuse(DeductResourceRequest& request, Decimal shortfall, const std::string& spriteNumber,
                              const DeductionCallbacks& callbacks) {
    request.SendInsufficientBalanceEvent();
    // A custom popup replaces the standard flow, so walletRechargeClicked and onClose aren't
    // passed on then.
    if (callbacks.onCustomPopup)
        callbacks.onCustomPopup(shortfall, spriteNumber);
    else
        InsufficiencyHelper::Instance()->CheckAndStartFlow({}, callbacks.walletRechargeClicked, callbacks.onClose);
    if (callbacks.onShow) callbacks.onShow();
}

}
