/*
 * Lets a fee through when the virtual wallet holds enough, and otherwise refuses it with the
 * missing amount and the sprite of its currency.
 */
#include "game/wallet_and_xp/fees/VirtualCurrencyHandler.h"

#include "game/core/configuration/GameConfigManager.h"

namespace wallet_and_xp {

void VirtualCurrencyHandler::CheckDeductionRequest(DeductResourceRequest& deductRequest,
                                                   const DeductionCallbacks& callbacks) {
    if (!ShouldAllowMatchForRequest(deductRequest)) {
        bool isTicket = deductRequest.currencyCode == GameConfigManager::Instance->GetTicketCurrency();
        // A fee of 50 against a balance of 30 reports 20 missing. Whatever isn't the ticket
        // currency gets the coin sprite.
        return Refuse(deductRequest, deductRequest.deductAmount - virtualWallet_.Amount,
                      isTicket ? TICKET_SPRITE_NUMBER : COIN_SPRITE_NUMBER, callbacks);
    }
    if (callbacks.completion) callbacks.completion();
}

std::vector<DeductData> VirtualCurrencyHandler::GetDataForDeductionPopup(Decimal amount) {
    return {{"Entry Fee", ToText(amount, "N0"), ResourceType::key}};
}

}
