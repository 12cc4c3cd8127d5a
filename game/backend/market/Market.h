#pragma once

#include "game/backend/market/Sales.h"
#include "game/backend/users/Accounts.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

class RealTime;

/// Where players buy champs and passes from each other, for real money. A sale is one step: the buyer pays, the seller
/// is paid and hears of it, and the item is the buyer's.
class Market : public Service {
public:
    explicit Market(Backend& backend);

    /// Asked before anybody sees the offers.
    std::function<void()> beforeBrowsing;

    /// Answers the item as its owner sees it now, and the gear that has come off it. Of what is for sale already it
    /// only changes the price.
    std::vector<const Json*> Offer(const std::string& seller, const std::string& characterId, const Decimal& amount);
    const Sale& SetAmount(Sale sale, const Decimal& amount);
    /// Without a payment by the buyer.
    Json& HandOver(const std::string& saleId, const std::string& buyer);

    Sales sales;

private:
    WebResponse Browse(const Call& call);
    WebResponse Buy(const Call& call);
    WebResponse List(const Call& call);
    WebResponse Update(const Call& call);
    WebResponse Delist(const Call& call);
    WebResponse TellSold(const Call& call);

    int NewSaleId();
    const Sale& OwnSale(const Call& call) const;
    const Sale* SaleOf(const Json& item) const;
    /// What buyers get to see of it.
    Json Advert(const Sale& sale) const;
    void TellSeller(const Sale& sale, const Json& item);

    Backend& backend_;
    Accounts& accounts_;
    Collections& collections_;
    Wallets& wallets_;
    RealTime& realTime_;
    std::string currency_;
    Stored<int64_t> lastSale_{"lastSale"};
    /// What was sold while its seller was away.
    Stored<std::vector<Json>> unannounced_{"soldItems"};
    /// Who has bought what, for who asks again because no answer came: by the sale.
    Stored<std::string> buyers_{"buyers"};
};

}
