#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/shop/page/ShopTab.h"
#include "tests/support/PlayEvent.h"
#include "tests/support/Screens.h"

using namespace shop;
using gameContent::ShopItemDto;
using gameContent::StaticDataUseCase;

namespace {

constexpr const char
    *Coins = R"({"RewardType": "VirtualCurrency", "currencyType": "COINS", "displayName": "Coins", "Amount": {0}})",
    *Tickets =
        R"({"RewardType": "VirtualCurrency", "currencyType": "TICKETS", "displayName": "Tickets", "Amount": {0}})",
    *Gems = R"({"RewardType": "VirtualCurrency", "currencyType": "SEASONAL", "Amount": {0}})",
    *Video = R"({"RewardType": "WatchAds", "Amount": 1})",
    *Chest = R"({"RewardType": "LootBox", "Amount": 1, "name": "season_chest", "displayName": "Gold"})",
    *Gear = R"({"RewardType": "NFT", "nftType": "GEAR", "Amount": 1, "TemplateName": "{0}"})";

/// One item for sale.
struct Offer {
    std::string section, title, price, rewards, card = "Small", look = "";
    int limit = -1;
    /// Seconds until it ends.
    int64_t lasts = 1'000'000;
    std::string type = "IN_GAME";
};

std::string Of(const char* thing, const auto& amount) { return Replace(thing, "{0}", ToText(amount)); }

struct ShopPage : testing::Test {
    ShopPage() {
        LaunchAsRegular(phone);
        StaticDataUseCase::Instance()->ShopPlacementData = {{{"today", "Today", 1, "offers"},
                                                             {"coins", "Coins", 2, "resources"},
                                                             {"gear", "Gear", 3, "resources"},
                                                             {"gems", "For Season Gems", 4, "seasonshop"}}};
    }

    static void Sell(const std::vector<Offer>& offers) {
        auto& items = StaticDataUseCase::Instance()->shopItems;
        items.clear();
        int64_t now = TimeUtility::GetServerTime();
        for (const Offer& offer : offers) {
            auto item = FromJson<std::shared_ptr<ShopItemDto>>(fmt::format(
                R"({{"id": {}, "type": "{}", "storeId": "x", "rewardsList": [{}], "costList": [[{}]], "uiMetaData": [{{"title": "{}",
                    "placement": "{}", "cardType": "{}", "itemRank": {} {}}}],
                    "purchaseConstraints": {{"userPurchaseLimit": {}, "startDate": {}, "endDate": {}}}}})",
                100 + items.size(), offer.type, offer.rewards, offer.price, offer.title, offer.section, offer.card,
                items.size(), offer.look, offer.limit, now - 100, now + offer.lasts));
            item->AppId = "tessivo.ralvanto";
            items.push_back(item);
        }
        StaticDataUseCase::Instance()->GetValidShopItems(true);
    }
    void OpenShop() {
        phone.Tap("Shop");
        phone.Run(3);
    }
    void OpenTab(const char* name, const char* picture) {
        phone.Tap(name);
        phone.Run(1);
        ExpectNoScreenFaults(picture);
    }

    TestPhone phone;
};

}

TEST_F(ShopPage, ShowsWhatIsForSale) {
    const char* auto_ = R"(, "showAutoLabels": true)";
    Sell(
        {{"today", "Daily Gift", Of(Coins, 0), Of(Coins, 50), "Small", auto_, 1, 50'000},
         {"today", "Two Tickets", Video, Of(Tickets, 2), "Small", auto_, 3, 90'000},
         {"today", "The Great Northern Harbour Champion's Bundle", Of(Coins, 100), Of(Tickets, 2'500'000), "Small",
          R"(, "labels": ["BEST VALUE", "LIMITED"])", 12},
         {"today", "The Great Northern Harbour Champion's Bundle", Of(Coins, 1'250'000),
          Of(Coins, 2'500'000) + "," + Of(Tickets, 1'000'000) + "," + Of(Gems, 1'250'000) + "," + Chest, "Large",
          R"(, "labels": ["BEST VALUE"], "subtitle": "Coins, tickets, gems and a golden chest for a whole week of matches.")",
          3, 40'000},
         {"today", "Golden Chest", Of(Gems, 40), Chest, "Large",
          R"(, "imageUrl": "lootboxes/Gold.png", "newBannerImageUrl": "lootboxes/Gold.png", "showAutoLabels": true)"},
         {"coins", "1,000 Coins", Of(Tickets, 5), Of(Coins, 1000)},
         {"gear", "Fox Ears", Of(Coins, 60), Of(Gear, "fox_ears")},
         {"gear", "Ice Beanie of the Unbeatable North", Of(Coins, 6000000), Of(Gear, "ice_beanie"), "Small", auto_, 1},
         {"gear", "Fox Ears", Of(Coins, 60), Of(Gear, "fox_ears"), "Large", auto_, 1},
         {"gems", "Ten Tickets", Of(Gems, 10), Of(Tickets, 10)},
         {"gems", "A Pile of Tickets", Of(Gems, 0), Of(Tickets, 100)},
         {"gems", "A Mountain of Tickets", Of(Gems, 1000000), Of(Tickets, 1000000)},
         {"gems", "A Mountain of Tickets", Of(Gems, 1), Of(Tickets, 1000000)}});
    OpenShop();
    ExpectNoScreenFaults("shop-offers");
    OpenTab("Resources", "shop-resources");
    OpenTab("SeasonShop", "shop-season");
}

TEST_F(ShopPage, AnEmptyShopSaysSo) {
    Sell({});
    OpenShop();
    ExpectNoScreenFaults("shop-empty");
}
