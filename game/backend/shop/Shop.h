#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/shop/ShopItemsPurchaseCount.h"

namespace backend {

class LiveSales;
class LootBoxes;
class RealTime;
class Seasons;
class ShownContent;
class StaticData;
class Till;

/// One user's purchases, each item's by its id: how many there were in the occurrence in which he bought it last.
struct ShopCareer {
    OrderedMap<std::string, gameContent::ShopItemPurchaseMetadata> purchases;
};
RECORD(ShopCareer, purchases)

/// The items of "backend/Shop.json", and how often each user has bought them. Prices, windows and limits are its own:
/// it believes none of a phone's.
class Shop : public Service {
public:
    using Item = gameContent::ShopItemDto;

    explicit Shop(Backend& backend);

    /// Serves another document of the same form.
    void Replace(const Json& document);
    /// Refuses an id that no item has.
    const Item& Get(std::string_view itemId) const;
    /// What the app store sells or has sold under this id; null when nothing.
    const Item* FindProduct(std::string_view storeId) const { return products_.Find(storeId); }

    // Each once for its reason.

    /// Refuses what isn't on sale, is sold out to him, or costs more than he has.
    void Sell(const std::string& userId, const std::string& reason, const Item& item,
              const std::vector<gameContent::Reward>& price);
    void SellForVideo(const std::string& userId, const std::string& reason, const Item& item);
    /// The money is paid, so neither the item's end nor its limit counts.
    void DeliverPaid(const std::string& userId, const std::string& reason, const Item& item);

private:
    /// What it tells about its chest.
    void DescribeChest(Item& item) const;
    /// For the currencies of the game.
    Item ForSale(const Item& item);
    WebResponse Buy(const Call& call);
    std::vector<shop::ShopItemsPurchaseCount> CountsOf(const std::string& userId) const;
    void Count(const std::string& userId, const Item& item);

    StaticData& staticData_;
    ShownContent& shown_;
    Till& till_;
    LiveSales& liveSales_;
    LootBoxes& lootBoxes_;
    RealTime& realTime_;
    Seasons& seasons_;
    std::string appId_;
    std::vector<Item> items_;
    Stored<ShopCareer> careers_{"shop"};
    /// What costs money, by its id in the app store. It stays when the item goes, for who has paid and is still to get
    /// it.
    Stored<Item> products_{"store_products"};
};

}
