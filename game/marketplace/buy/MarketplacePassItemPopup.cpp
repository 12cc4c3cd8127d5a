/*
 * Gives passes the section name that analytics and the inventory's sub-tab share.
 */
#include "game/marketplace/buy/MarketplacePassItemPopup.h"

#include "game/marketplace/page/MarketplaceTabs.h"

namespace marketplace {

std::string MarketplacePassItemPopup::GetBiSectionName() const {
    return MarketplaceTabs::ToUIString(MarketplaceTabs::PASSES);
}

}
