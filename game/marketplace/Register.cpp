/*
 * Passes registration on to five popup classes of the market, one call for each; a further popup
 * needs its own line here to be registered along with them.
 */
#include "game/marketplace/Register.h"

#include "game/marketplace/buy/MarketplaceChampItemPopup.h"
#include "game/marketplace/buy/MarketplacePassItemPopup.h"
#include "game/marketplace/passes/BuyPassFromSellersPopUp.h"
#include "game/marketplace/sell/ConfirmEndSellPopUp.h"
#include "game/marketplace/sell/SellPassPopUp.h"

namespace marketplace {

void Register() {
    MarketplaceChampItemPopup::Register();
    MarketplacePassItemPopup::Register();
    BuyPassFromSellersPopUp::Register();
    SellPassPopUp::Register();
    ConfirmEndSellPopUp::Register();
}

}
