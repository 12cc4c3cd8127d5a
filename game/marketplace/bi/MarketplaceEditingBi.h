#pragma once

#include "game/marketplace/bi/MarketplaceBi.h"

namespace marketplace {

/// Changing the price of what is for sale. Make a new one for each event. Those with a state are for champs, the others
/// for passes.
class MarketplaceEditingBi : public MarketplaceBi {
public:
    void SendListingEditClickBi(const Record& record, const Text& triggerSource, const Text& sectionName,
                                bool nftState);
    void SendListingEditClickBi(const Record& record, const Text& triggerSource, const Text& sectionName);
    void SendSellerEditingBi(const Text& eventType, const Text& eventValue, const Record& record,
                             const Text& triggerSource, const Text& sectionName, bool nftState, const Text& errorMsg,
                             const Decimal& updatedPrice);
    void SendSellerEditingBi(const Text& eventType, const Text& eventValue, const Record& record,
                             const Text& triggerSource, const Text& sectionName, const Text& errorMsg,
                             const Decimal& updatedPrice, const Text& ctaList);
};

}
