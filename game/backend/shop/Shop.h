#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace backend {

class RealTime;
class StaticData;
class Treasury;

/// One user's purchases, each item's by its id: the number in the occurrence in which he bought it last.
struct ShopCareer {
    OrderedMap<std::string, gameContent::ShopItemPurchaseMetadata> purchases;
};
RECORD(ShopCareer, purchases)

/// The items of "backend/Shop.json", and how often each user has bought them. Prices, windows and limits are its own:
/// it believes none of a phone's.
class Shop : public Service {
public:
    explicit Shop(Backend& backend);

    /// Serves another document of the same form. Throws for one that can't be served.
    void Replace(const Json& document);
    const gameContent::ShopItemDto* Find(int32_t itemId) const;
    /// What the app store sells under this id.
    const gameContent::ShopItemDto* FindProduct(std::string_view storeId) const;

    /// Once for each user and reason. Refuses what isn't on sale, is sold out to him, or costs more than he has.
    void Sell(const std::string& userId, const std::string& reason, const gameContent::ShopItemDto& item,
              const gameContent::Costs& price);

private:
    WebResponse Buy(const Call& call);
    /// The counts of all that he has bought.
    Json CountsOf(const std::string& userId) const;
    void Count(const std::string& userId, const gameContent::ShopItemDto& item, int32_t occurrence);

    StaticData& staticData_;
    Treasury& treasury_;
    RealTime& realTime_;
    std::string appId_;
    std::vector<gameContent::ShopItemDto> items_;
    Stored<ShopCareer> careers_{"shop"};
};

}
