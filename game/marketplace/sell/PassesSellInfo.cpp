/*
 * Gives SellInfoBase what differs for a pass: the popup that ends the sale and the reports about
 * editing, under the name of the passes tab.
 */
#include "game/marketplace/sell/PassesSellInfo.h"

#include "game/marketplace/bi/MarketplaceEditingBi.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/marketplace/sell/ConfirmEndSellPopUp.h"

namespace marketplace {

namespace {

// Taken from the tab itself, so that popup and reports use the same name.
std::string Section() { return MarketplaceTabs::ToUIString(MarketplaceTabs::PASSES); }

}

void PassesSellInfo::OnEndSaleClicked() { ConfirmEndSellPopUp::Open(Record(), "inventory_view", Section()); }

void PassesSellInfo::SendEditingBi(const char* eventType, const char* eventValue, const std::string& error) {
    // Unlike for a champ, no selected flag is reported.
    MarketplaceEditingBi().SendSellerEditingBi(eventType, eventValue, *Record(), TriggerSource, Section(), error,
                                               TypedPrice(), "");
}

void PassesSellInfo::SendListingEditClickBi() {
    MarketplaceEditingBi().SendListingEditClickBi(*Record(), TriggerSource, Section());
}

}
