#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"

namespace backend {

class Progress;
class Till;

/// How often a user has bought an offer in its latest delivery.
struct LiveSale {
    Text delivery;
    int64_t count = 0;
};
RECORD(LiveSale, delivery, count)

/// The live offers of "settings/live_offers.json" that cost nothing, a video, or what is in the wallet. One for money
/// is an item of the shop.
class LiveSales : public Service {
public:
    explicit LiveSales(Backend& backend);

    /// Once for each request; a free one once for each delivery. Refuses an offer that he doesn't have now, or that
    /// works in another way.
    void Sell(const std::string& userId, const std::string& requestId, const Text& messageId, const Text& delivery,
              shop::ClickActionType action);

private:
    shop::MerchandizeOfferPopupData Find(const std::string& userId, const Text& messageId, const Text& delivery) const;

    Till& till_;
    Progress& levels_;
    /// By user and message.
    Stored<LiveSale> sales_{"live_sales"};
};

}
