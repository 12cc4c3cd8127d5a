#pragma once

#include "game/marketplace/bi/MarketplaceBi.h"

namespace marketplace {

/// Taking an item off the market. Make a new one for each event.
class MarketplaceDeListingBi : public MarketplaceBi {
public:
    /// The event is named after the current page, whatever the screen's name.
    void EndSaleBi(const Text& screenName, const Text& eventType, const Text& eventValue, const Record& record,
                   const Text& sectionName, const Text& context = {}, const Text& popupError = {},
                   const Text& ctaList = {});
    static std::string GetScreenNameForEndSale();
};

}
