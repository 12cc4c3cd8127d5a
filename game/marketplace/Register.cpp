#include "game/marketplace/Register.h"

#include "game/marketplace/buy/MarketplaceChampItemPopup.h"
#include "game/marketplace/buy/MarketplacePassItemPopup.h"
#include "game/marketplace/passes/BuyPassFromSellersPopUp.h"

namespace marketplace {

void Register() {
    MarketplaceChampItemPopup::Register();
    MarketplacePassItemPopup::Register();
    BuyPassFromSellersPopUp::Register();
}

}
