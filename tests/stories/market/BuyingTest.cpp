#include "tests/stories/market/MarketTest.h"

TEST_F(MarketTest, AFullMarket) {
    Serve({{.number = 1, .name = "Mirelo", .price = "12.5", .rarity = "COMMON"},
           {.number = 2,
            .name = "Bartholomew the Unbeatable of Northern Harbour",
            .price = "1234567.25",
            .rarity = "LEGENDARY"},
           {.number = 3, .name = "Osk", .price = "1500", .rarity = "EPIC"},
           {.number = 4, .name = "Tamsin", .price = "40", .rarity = "UNCOMMON"},
           {.number = 5, .name = "Quillon", .price = "999", .rarity = "RARE"}});
    EnterMarket();
    ExpectNoScreenFaults("market-full");
    phone.Tap("Mirelo");
    ExpectNoScreenFaults("market-buy");
}

TEST_F(MarketTest, ABoughtChampStandsInTheLobby) {
    Serve({{.number = 1, .name = "Mirelo"}});
    EnterMarket();
    phone.Web().On("POST", "*/buyNftInVM?*", [&](const WebRequest& request) {
        EXPECT_THAT(request.url,
                    testing::HasSubstr("userMarketplaceListingId=7001&platform=Android&buyerListingPrice=12.5"
                                       "&currency=QEL"));
        Json bought = Write({.number = 1, .name = "Mirelo", .userId = "me"});
        return WebResponse{.status = 200, .body = bought.Set("listed", false).ToString()};
    });
    phone.Tap("Mirelo");
    Vec2 buy = phone.WaitForButton("BUY  12.5");
    phone.TapAt(buy);
    phone.TapAt(buy);
    ExpectNoScreenFaults("market-processing");
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    ExpectNoScreenFaults("market-success");
    EXPECT_EQ(phone.CountCalls("buyNftInVM"), 1);
    phone.Tap("GO TO INVENTORY");
}
