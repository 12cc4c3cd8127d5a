/*
 * Declares the events for opening the market, clicking in it, and viewing or buying an item.
 */
#pragma once

#include "game/marketplace/bi/MarketplaceBi.h"

namespace marketplace {

/// What the player looks at and buys. Make a new one for each event.
class MarketplaceBuyFlowBi : public MarketplaceBi {
public:
    void SendMarketplaceViewOpen(const Text& sectionName, const Text& nftIds, int nftCount);
    void SendClick(const Text& eventType, const Text& eventValue, const Text& context, const Text& sectionName);
    // An empty context or ctaList adds no field, while an empty header or subheader is still
    // passed on.
    void SendBuyBi(const Text& eventType, const Text& eventValue, const Text& context, const Record& record,
                   const Text& sectionName, const Text& popupHeader = {}, const Text& popupSubHeader = {},
                   const Text& ctaList = {});
    // Has no section-dependent facts: use it for champs.
    void SendMarketplacePopupView(const Text& eventType, const Text& eventValue, const Text& context,
                                  const Record& record, const Text& sectionName, const Decimal& currentAmount);
};

}
