#pragma once

#include "game/marketplace/bi/MarketplaceBi.h"

namespace marketplace {

/// Offering an item for sale, and hearing that it was sold. Make a new one for each event.
class MarketplaceListingBi : public MarketplaceBi {
public:
    void SendSellerListingViewOpen(const Record& record, const Text& triggerSource, const Text& sectionName,
                                   const Text& errorMessage, bool nftState);
    void SendSellerListingBi(const Text& eventType, const Text& eventValue, const Record& record,
                             const Text& triggerSource, const Text& sectionName, bool nftState, const Decimal& price);
    void SendMarketplaceSoldPopupView(const Text& eventType, const Text& ui_page, const Text& cta_name,
                                      const Text& cta_shown, const Text& title, const Text& subTitle,
                                      float coin_balance, float ticket_balance, float token_balance,
                                      const Record& record);
};

}
