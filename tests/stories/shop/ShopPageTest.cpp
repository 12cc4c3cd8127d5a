/*
 * Drives the whole shop page as a player would: opening tabs, scrolling, tapping cards and popups,
 * and reading the texts on the screen. Tests either use the items the game ships or call Sell to
 * put their own into the phone's static data before the page is opened. Purchases then go to the
 * back end, the fake app store or the fake video network, whose answers a test can fail, hold back
 * or put off. Much of it concerns timing: items that end while in view, cards that are reused, and
 * answers that come when the player has moved on.
 */
#include "engine/render/Sprite.h"
#include "engine/scene/World.h"
#include "game/ads/video/FakeVideoNetwork.h"
#include "game/authentication/UserService.h"
#include "game/backend/seasons/Seasons.h"
#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/images/Pixvane.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/shop/cards/ShopItemBase.h"
#include "game/shop/page/ShopTab.h"
#include "game/shop/store/FakeAppStore.h"
#include "game/ui/tabs/TabItem.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"
#include "tests/support/Screens.h"

using namespace shop;
using gameContent::ShopItemDto;
using gameContent::StaticDataUseCase;

namespace {

// Snippets of JSON for prices and rewards alike. Of fills in {0}, so Of(Coins, 50) ends in
// "Amount": 50. Video and Chest have no gap and are used as they stand.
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
    // The tests fill these by position, so a field put in between would shift the values after it.
    // look is pasted into the JSON right behind the item's rank and therefore has to begin with a
    // comma unless it is empty.
    std::string section, title, price, rewards, card = "Small", look = "";
    int limit = -1;
    /// Seconds until it ends.
    int64_t lasts = 1'000'000;
    std::string type = "IN_GAME";
};

// A plain text replacement, because the braces of the JSON itself would trip a formatter. The
// amount may also be a name, as in Of(Gear, "fox_ears").
std::string Of(const char* thing, const auto& amount) { return Replace(thing, "{0}", ToText(amount)); }

struct ShopPage : testing::Test {
    // Members are built before the constructor's body runs, so phone exists here although it is
    // declared at the end.
    ShopPage() { LaunchAsRegular(phone); }

    // Replaces the placements and items on the phone only; the back end's shop stays as it was. An
    // offer's section has to be one of the four placement ids below. Call it before opening the
    // page, which then starts from the new items.
    static void Sell(const std::vector<Offer>& offers) {
        StaticDataUseCase::Instance()->ShopPlacementData = {{{"today", "Today", 1, "offers"},
                                                             {"coins", "Coins", 2, "resources"},
                                                             {"gear", "Gear", 3, "resources"},
                                                             {"gems", "For Season Gems", 4, "seasonshop"}}};
        auto& items = StaticDataUseCase::Instance()->shopItems;
        items.clear();
        int64_t now = TimeUtility::GetServerTime();
        for (const Offer& offer : offers) {
            // Ids and ranks follow the order of the offers: the first gets id 100 and rank 0, the
            // second 101 and 1. Every item began 100 seconds ago, so it is on sale at once.
            // Doubled braces come out as single ones, and rewards may be several objects joined by
            // commas. Texts go in unescaped, so a quotation mark in a title would break the JSON.
            auto item = FromJson<std::shared_ptr<ShopItemDto>>(fmt::format(
                R"({{"id": {}, "type": "{}", "storeId": "x", "rewardsList": [{}], "costList": [[{}]], "uiMetaData": [{{"title": "{}",
                    "placement": "{}", "cardType": "{}", "itemRank": {} {}}}],
                    "purchaseConstraints": {{"userPurchaseLimit": {}, "startDate": {}, "endDate": {}}}}})",
                100 + items.size(), offer.type, offer.rewards, offer.price, offer.title, offer.section, offer.card,
                items.size(), offer.look, offer.limit, now - 100, now + offer.lasts));
            item->AppId = "tessivo.ralvanto";
            items.push_back(item);
        }
        // The result is dropped; the call is made for its effect, and after the loop so that it
        // sees the full list.
        StaticDataUseCase::Instance()->GetValidShopItems(true);
    }
    void OpenPage(const char* name) {
        phone.Tap(name);
        phone.Run(3);
    }
    void OpenShop() { OpenPage("Shop"); }
    // The category's number is the index of its tab, so the enum and the tabs have to keep the
    // same order.
    void OpenTab(ShopCategory category) {
        phone.TapAt(MiddleOf(FindAll<ShopTab>().at(0)->tabItems.at(static_cast<size_t>(category))->Get<Rect>()));
        phone.Run(1);
    }
    static ShopHandler::Item Find(const std::string& name) {
        for (const auto& item : ShopHandler::Instance()->GetShopData())
            if (item->Description == name) return item;
        throw std::runtime_error(name + " isn't in the shop");
    }
    // Works only while the shop is open. It scrolls first because the tap goes by the text on the
    // screen, and the short run lets the list settle in between.
    void TapItem(const std::string& name) {
        FindAll<ShopTab>().at(0)->ScrollToItem(*Find(name));
        phone.Run(0.2);
        phone.Tap(name);
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

}

TEST_F(ShopPage, ShowsWhatIsForSale) {
    const char* auto_ = R"(, "showAutoLabels": true)";
    // The offers are picked to strain the layout: titles too long for a card, prices of nothing
    // and of millions, a bundle of four rewards, one gear on a small and on a large card. Large
    // amounts are shortened, 1,250,000 to 1.25M.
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
         {"gear", "Owl Wings", Of(Coins, 70), Of(Gear, "owl_wings")},
         {"gear", "Fox Ears", Of(Coins, 60), Of(Gear, "fox_ears"), "Large", auto_, 1},
         {"gems", "Ten Tickets", Of(Gems, 10), Of(Tickets, 10)},
         {"gems", "A Pile of Tickets", Of(Gems, 0), Of(Tickets, 100)},
         {"gems", "A Mountain of Tickets", Of(Gems, 1000000), Of(Tickets, 1000000)},
         {"gems", "A Mountain of Tickets", Of(Gems, 1), Of(Tickets, 1000000)}});
    OpenShop();
    ExpectNoScreenFaults("shop-offers");
    EXPECT_TRUE(phone.Shows("1.25M")) << "a bundle tells what is in it";
    OpenTab(ShopCategory::Resources);
    ExpectNoScreenFaults("shop-resources");
    for (const char* gear : {"Fox Ears", "Ice Beanie of the Unbeatable North", "Owl Wings"})
        EXPECT_TRUE(phone.Shows(gear)) << gear;
    OpenTab(ShopCategory::SeasonShop);
    ExpectNoScreenFaults("shop-season");
}

TEST_F(ShopPage, SellsWhatShips) {
    OpenShop();
    Ref<ListView> list = FindAll<ShopTab>().at(0)->list;
    // Every third row is brought into view, with a moment's run before its faults are looked for.
    // The row's number goes into the name, so a failure tells where it was.
    for (int row = 0; row < list->Count(); row += 3) {
        list->MoveTo(row);
        phone.Run(0.3);
        ExpectNoScreenFaults("shop-row-" + ToText(row));
    }
}

TEST_F(ShopPage, APriceIsNeverInAnotherCurrencyWhilePicturesAreSlow) {
    std::vector<Offer> offers;
    // Both sections ask for 7 of their currency, so nothing but the icon tells the prices apart.
    // Twelve items each give the list plenty of cards to reuse.
    for (auto [section, price] : {std::pair("coins", Coins), {"gems", Gems}})
        for (int i = 0; i < 12; ++i) offers.push_back({section, ToText(i), Of(price, 7), Of(Tickets, 1)});
    Sell(offers);
    auto expectRightIcons = [] {
        // The two sides have to agree: a coin icon exactly where the cost is in coins. A gem card
        // whose picture is still on its way passes with any sprite not named coin. Inactive cards
        // are passed over, as they show nothing.
        for (const auto& card : FindAll<ShopItemBase>())
            if (card->Owner().ActiveInHierarchy())
                EXPECT_EQ(card->buyCurrencyImage->sprite->name == "coin",
                          card->ItemData()->CostList()->front().CurrencyType == "COINS");
    };
    // With the cache emptied, the gem picture has to be fetched and can be held back. Both steps
    // come before the shop opens and asks for it.
    Pixvane::ClearAllCachedFiles();
    phone.Web().Hold("SEASONAL.png");
    OpenShop();
    OpenTab(ShopCategory::SeasonShop);
    expectRightIcons();
    OpenTab(ShopCategory::Resources);
    // The gem picture arrives only now that coin prices are shown. A card that once waited for it
    // must not put it on.
    phone.Web().Release();
    phone.Run(1);
    expectRightIcons();
}

TEST_F(ShopPage, AnItemIsBoughtOnceAndIsSoldOutThen) {
    OpenShop();
    ShopTab& page = *FindAll<ShopTab>().at(0);
    page.ScrollToItem(*Find("Daily Gift"));
    phone.Run(0.5);
    auto topOf = [](const Component& part) { return part.Get<Rect>()->WorldCorners()[1].y; };
    // The list's top edge has to lie more than 5 units above the card's, or the badges that stick
    // out would be cut off.
    EXPECT_GT(topOf(*page.list), topOf(*page.GetShopItem(*Find("Daily Gift"))) + 5) << "its badges are cut off";
    SavePictureIfAsked("shop-scrolled");
    Vec2 gift = phone.WaitForButton("Daily Gift");
    // Two fingers land on the same card, 20 units apart, and the purchase still has to go through
    // as a single one.
    phone.TapWithTwoFingers(gift, gift + Vec2(20, 0));
    phone.Run(1);
    ExpectNoScreenFaults("shop-buy");
    EXPECT_TRUE(phone.Shows("GET THIS ITEM?"));
    phone.Tap("FREE");
    phone.WaitForText("CONGRATULATIONS!");
    EXPECT_TRUE(phone.Shows("50 Coins"));
    phone.Run(1);
    SavePictureIfAsked("shop-gift");
    phone.Tap("OK");
    phone.WaitForText("SOLD OUT");
    phone.Run(1);
    ExpectNoScreenFaults("shop-sold-out");
    // The sold-out card stays on the open page but no longer reacts. It is gone once the tab is
    // opened again.
    phone.Tap("Daily Gift");
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("GET THIS ITEM?"));
    OpenTab(ShopCategory::Offers);
    EXPECT_FALSE(phone.Shows("Daily Gift"));
}

TEST_F(ShopPage, AnItemThatEndsBeforeHisEyesCannotBeBought) {
    // Both last 12 seconds, long enough to be on sale when the page opens and short enough to end
    // while it is open. Small and large cards are both covered.
    Sell({{"today", "Happy Tickets", Of(Coins, 10), Of(Tickets, 3), "Small", "", -1, 12},
          {"today", "Happy Bundle", Of(Coins, 10), Of(Tickets, 3), "Large", "", -1, 12}});
    OpenShop();
    phone.WaitForText("ENDED");
    ExpectNoScreenFaults("shop-ended");
    phone.Tap("Happy Tickets");
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("BUY THIS ITEM?"));
}

// On the way back it gets a new card, for only there four are in sight.
TEST_F(ShopPage, ASoldOutItemThatEndsSoonIsStillThereAfterAFlick) {
    Sell(std::vector<Offer>(8,
                            {"today", "Bag", Of(Coins, 1), Chest, "Large", R"(, "showAutoLabels": true)", 1, 30'000}));
    OpenShop();
    // A limit of 0 makes the item sold out without a purchase.
    FindAll<ShopItemBase>().at(0)->ItemData()->PurchaseConstraints.UserPurchaseLimit = 0;
    // A reference to the list's real position, so writing to it scrolls. It goes down to 540 and
    // back to 440, with a run after each so that the list can swap its cards.
    Vec2& place = FindAll<ShopTab>().at(0)->list->scroll->content->anchoredPosition;
    for (float reached : {540, 440}) {
        place.y = reached;
        phone.Run(0.1);
    }
    EXPECT_TRUE(phone.Shows("SOLD OUT"));
}

TEST_F(ShopPage, ACardSaysEndingSoonAlsoWhenItComesBack) {
    std::vector<Offer> offers(
        8, {"today", "Bag", Video, Of(Tickets, 1), "Large", R"(, "showAutoLabels": true)", -1, 100'000});
    // 40,000 seconds are few enough for the ribbon from the start. The second offer has 43,300 and
    // gets its ribbon only after the 70-second run at the end of the first round. The other six,
    // at 100,000, never come near.
    offers[0].lasts = 40'000;
    offers[1].lasts = 12 * 3600 + 100;
    Sell(offers);
    OpenShop();
    Ref<ListView> list = FindAll<ShopTab>().at(0)->list;
    auto ribbons = [] { return std::ranges::count(ShownTexts(), "ENDING SOON"); };
    for (int soon : {1, 2}) {
        EXPECT_EQ(ribbons(), soon);
        // Going to the end and back makes the list fill its cards anew, and the ribbons have to
        // come out the same.
        list->MoveTo(list->Count() - 1);
        phone.Run(0.1);
        list->MoveTo(0);
        phone.Run(0.1);
        EXPECT_EQ(ribbons(), soon) << "after a look at the end of the list";
        phone.Run(70);
    }
}

TEST_F(ShopPage, CardsCountDownWhenTheirSectionNoLongerEndsTogether) {
    Sell({{"today", "Bag", Of(Coins, 1), Of(Tickets, 1)}, {"today", "Purse", Of(Coins, 1), Of(Tickets, 1)}});
    // While both items end together, one countdown serves the section. Once one of them ends 600
    // seconds earlier, each card needs its own. Going Home in between makes the page open anew
    // with the changed end.
    for (int countdowns : {1, 2}) {
        OpenShop();
        EXPECT_EQ(std::ranges::count_if(ShownTexts(), [](auto& text) { return text.starts_with("Ends in"); }),
                  countdowns);
        FindAll<ShopItemBase>().at(0)->ItemData()->PurchaseConstraints.EndDate -= 600;
        OpenPage("Home");
    }
}

TEST_F(ShopPage, WhatComesDailyIsBackAtMidnightAlsoForWhoHasHadIt) {
    auto& now = phone.App().clock.utc;
    // Sets the phone's clock to 23:59:20 of the same day. The 12 seconds below and the opening of
    // the shop leave some 25 to take the gift before midnight.
    now = std::chrono::floor<std::chrono::days>(now) + std::chrono::hours(24) - std::chrono::seconds(40);
    phone.Run(12); // until the shop looks at the clock again
    OpenShop();
    for (const char* button : {"Daily Gift", "FREE", "OK"}) phone.Tap(button);
    phone.WaitForText("SOLD OUT");
    phone.WaitForText("ENDED");
    // Time for the new day's items to come in, which then have nearly a full day left.
    phone.Run(5);
    EXPECT_THAT(ShownTexts(), testing::Contains(testing::StartsWith("Ends in 23h"))) << "beside \"Today\"";
    phone.Tap("Daily Gift");
    phone.WaitForText("GET THIS ITEM?");
}

TEST_F(ShopPage, ThePassThatHisOtherPhoneBuysMeanwhileIsNotPaidAgain) {
    auto store = std::dynamic_pointer_cast<FakeAppStore>(*AppStore::Current);
    OpenShop();
    FindAll<ShopTab>().at(0)->ScrollToItem(*Find("Season Pass"));
    // The pass is granted on the back end while the page is open. The phone has a second to hear
    // of it, and the tap must then start nothing in the store.
    phone.Server()([user = authentication::UserService::GetUserId().Str()](backend::Backend& backend) {
        backend.Get<backend::Seasons>().GrantPass(user);
    });
    phone.Run(1);
    phone.Tap("Season Pass");
    phone.Run(1);
    EXPECT_THAT(store->started, testing::IsEmpty());
}

TEST_F(ShopPage, SeasonGemsArentSoldAnyMoreWhenTheirSeasonEndsBeforeHisEyes) {
    auto store = std::dynamic_pointer_cast<FakeAppStore>(*AppStore::Current);
    int left = challenges::ChallengeFlowCoordinator::Instance()->GetSeasonRemainingTime();
    // Leaves 30 seconds of the season. The 12 below and 3 for opening the shop use up 15, so the
    // 20 after the scroll carry it past the end before the tap.
    phone.App().clock.utc += std::chrono::seconds(left - 30);
    phone.Run(12); // until the shop looks at the clock again
    OpenShop();
    FindAll<ShopTab>().at(0)->ScrollToItem(*Find("50 Season Gems"));
    phone.Run(20);
    phone.Tap("50 Season Gems");
    phone.Run(1);
    EXPECT_THAT(store->started, testing::IsEmpty());
}

TEST_F(ShopPage, MoneyBuysInTheAppStore) {
    // The back end needs a checker that accepts the fake store's receipts before anything is paid
    // for.
    phone.Server()([](backend::Backend& backend) {
        backend.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
    });
    auto store = std::dynamic_pointer_cast<FakeAppStore>(*AppStore::Current);
    OpenShop();
    // The failure stays set until it is changed, so each case sets its own before tapping.
    // Cancelling is the player's own wish and only has to leave the screen in order; a declined
    // payment is reported.
    store->purchaseFailure = PurchaseFailureReason::UserCancelled;
    TapItem("Season Pass");
    phone.Run(1);
    ExpectNoScreenFaults("shop-cancelled");
    store->purchaseFailure = PurchaseFailureReason::PaymentDeclined;
    TapItem("Season Pass");
    phone.WaitForText("TRANSACTION\nFAILED");
    phone.Tap("OK");
    store->purchaseFailure.reset();
    // A deferred product stays unpaid until Pay is called for it, which lets the purchase finish
    // long after the tap.
    store->deferred = {"season_pass"};
    TapItem("Season Pass");
    phone.WaitForText("STILL PROCESSING");
    store->deferred.clear();
    store->Pay("season_pass");
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    phone.Tap("OK");
    // A copy, so that a further start in the store would show as a difference.
    auto paid = store->started;
    TapItem("Season Pass");
    phone.Run(1);
    EXPECT_EQ(store->started, paid) << "he has this season's";

    // Paid, but the server can't be reached.
    phone.Web().On("POST", "storePurchase", {.status = 0});
    TapItem("1,000 Coins");
    phone.WaitForText("STILL PROCESSING");
    // Requests get through again, and the purchase has to succeed without another tap, since the
    // money is already paid.
    phone.Web().On("POST", "storePurchase", [&](const WebRequest& request) { return phone.PassOn(request); });
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
}

TEST_F(ShopPage, WhoeverTapsOkTwiceBuysNothingMore) {
    auto store = std::dynamic_pointer_cast<FakeAppStore>(*AppStore::Current);
    store->deferred = {"coins_1000"};
    OpenShop();
    TapItem("1,000 Coins");
    phone.WaitForText("STILL PROCESSING");
    // The place is noted before the popup closes. The second tap then falls on whatever lies
    // beneath it, which must not start another purchase.
    Vec2 ok = phone.WaitForButton("OK");
    for (int taps = 0; taps < 2; ++taps) phone.TapAt(ok), phone.Run(0.3);
    EXPECT_FALSE(phone.Shows("STILL PROCESSING"));
    EXPECT_THAT(store->started, testing::ElementsAre("coins_1000"));
}

TEST_F(ShopPage, ALatePaymentDoesntAnswerForWhatHeBuysMeanwhile) {
    phone.Server()([](backend::Backend& backend) {
        backend.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
    });
    auto store = std::dynamic_pointer_cast<FakeAppStore>(*AppStore::Current);
    store->deferred = {"coins_1000"};
    OpenShop();
    TapItem("1,000 Coins");
    phone.WaitForText("STILL PROCESSING");
    phone.Tap("OK");

    // The second purchase is made to fail so that its result differs from the late success. Were
    // the two mixed up, the popup would change.
    phone.Web().On("POST", "buyShopItem", {.status = 0});
    TapItem("5 Tickets");
    phone.Tap("250");
    phone.WaitForText("TRANSACTION\nFAILED");
    store->deferred.clear();
    store->Pay("coins_1000");
    // The late payment is told in a line of its own, and the failed purchase's popup stays open.
    phone.WaitForText("1,000 COINS: purchase successful");
    phone.Run(1);
    EXPECT_TRUE(phone.Shows("TRANSACTION\nFAILED"));
}

/// Also when the store answers only then.
TEST_F(ShopPage, WhoeverIsLedAwayFromAPurchaseCanBuyWhenHeComesBack) {
    OpenShop();
    // A link that takes the player from the shop to the event selection, whatever is open at the
    // time.
    auto follow = [&] {
        launchpad::DeeplinkManager::Instance()->HandleDeeplink({"/EventSelection", {}, "offer"});
        phone.WaitForPanel(PanelType::EventModeSelectPanel);
        phone.Run(1);
    };
    TapItem("5 Tickets");
    phone.WaitForText("BUY THIS ITEM?");
    follow();
    EXPECT_FALSE(phone.Shows("BUY THIS ITEM?"));
    phone.PressBack();
    phone.Run(1);
    TapItem("5 Tickets");
    phone.Tap("250");
    // This time he is led away after paying, so the answer comes while another panel is open. It
    // must not bring its popup there, and the item can be opened again afterwards.
    follow();
    phone.Run(3);
    EXPECT_FALSE(phone.Shows("PURCHASE\nSUCCESSFUL"));
    phone.PressBack();
    phone.Run(1);
    TapItem("5 Tickets");
    phone.WaitForText("BUY THIS ITEM?");
    phone.Tap("×");
    phone.Tap("Home");
}

TEST_F(ShopPage, AChestIsBoughtFromItsOffer) {
    OpenShop();
    Ref<ShopTab> page = FindAll<ShopTab>().at(0);
    auto chest = page->GetShopItem(*Find("Chest of the Day"));
    // The info button leads to the chest's offer, so the price is tapped twice: there first, then
    // in the confirmation.
    phone.TapAt(MiddleOf(chest->infoButton));
    phone.Run(2);
    SavePictureIfAsked("shop-chest-offer");
    phone.Tap("420");
    phone.WaitForText("BUY THIS ITEM?");
    phone.Tap("420");
    phone.Tap("OPEN");
}

TEST_F(ShopPage, AVideoPaysForAnItem) {
    // Without this rule the back end takes no video as payment, which the next test relies on.
    phone.Server()([](backend::Backend& backend) { backend.GetRules().believesVideos = true; });
    OpenShop();
    phone.Tap("2 Tickets");
    phone.Run(2);
    SavePictureIfAsked("shop-video");
    phone.WaitForText("PURCHASE\nSUCCESSFUL");
    phone.Tap("OK");
    phone.WaitForText("Purchases Left: 2");
}

TEST_F(ShopPage, AVideoThatBringsNothingLeavesHimWithAWord) {
    OpenShop();
    auto videos = std::static_pointer_cast<ads::FakeVideoNetwork>(*ads::VideoNetwork::Current);
    // The video fails to show. After the message is closed the button has to work again, or the
    // item would be lost to him.
    videos->showFailure = "broken";
    phone.Tap("2 Tickets");
    phone.Tap("OK");
    phone.Run(1);
    EXPECT_TRUE(FindAll<ShopTab>().at(0)->GetShopItem(*Find("2 Tickets"))->buyButton->interactable);

    videos->showFailure.reset();
    phone.Tap("2 Tickets"); // this back end believes no video
    phone.WaitForText("STILL PROCESSING");
    phone.Tap("OK");
    phone.Run(1);
    // An unbelieved video uses up no purchase, so all three are left.
    EXPECT_TRUE(phone.Shows("Purchases Left: 3"));
}

TEST_F(ShopPage, AFailedPurchaseCostsNothingAndMayBeTriedAgain) {
    auto coins = [] { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); };
    const int before = coins();
    auto buy = [&](const char* outcome) {
        TapItem("5 Tickets");
        phone.Tap("250");
        phone.WaitForText(outcome);
        phone.Tap("OK");
    };
    OpenShop();
    // 500 is an answer that reports an error, 0 is no answer at all. Neither may take coins.
    for (int status : {500, 0}) {
        phone.Web().On("POST", "buyShopItem", {.status = status});
        buy("TRANSACTION\nFAILED");
    }
    EXPECT_EQ(coins(), before);
    phone.Web().On("POST", "buyShopItem", [&](const WebRequest& request) { return phone.PassOn(request); });
    buy("PURCHASE\nSUCCESSFUL");
    EXPECT_EQ(coins(), before - 250);
}

TEST_F(ShopPage, WhoHasGoneOnIsNotToldOfAFailureThatNobodyKnowsOf) {
    OpenShop();
    phone.Web().On("POST", "buyShopItem", {.status = 504});
    // The answer is held so that he can close the popup while the purchase is still open. The 504
    // that follows then comes as a line of text instead of a popup.
    phone.Web().Hold("buyShopItem");
    TapItem("5 Tickets");
    phone.Tap("250");
    phone.Tap("OK");
    phone.Web().Release();
    phone.WaitForText("5 TICKETS: the shop didn't answer");
}

TEST_F(ShopPage, ARestartedAppKnowsWhatWasBoughtAndSeen) {
    auto newItems = [] {
        std::set<std::string> names;
        for (const auto& item : ShopHandler::Instance()->GetShopData())
            if (ShopHandler::Instance()->IsNewShopItem(*item)) names.insert(item->Description.Str());
        return names;
    };
    OpenShop();
    phone.Tap("Daily Gift");
    phone.Tap("FREE");
    phone.Tap("OK");
    OpenPage("Home");
    const std::set<std::string> unseen = newItems();
    // Opening the page marks as seen only what came into view: "2 Tickets" did, "5 Tickets" did
    // not. The same set has to be there after the restart.
    EXPECT_FALSE(unseen.contains("2 Tickets"));
    EXPECT_TRUE(unseen.contains("5 Tickets"));

    phone.Restart();
    phone.WaitForButton("Shop");
    EXPECT_EQ(newItems(), unseen);
    OpenShop();
    EXPECT_FALSE(phone.Shows("Daily Gift"));
}

TEST_F(ShopPage, StandingAroundAsksTheServerLittle) {
    for (const char* page : {"Home", "Shop"}) {
        OpenPage(page);
        // Counted after the page has opened, so its own loading is left out and only a minute of
        // idling is measured.
        const size_t before = phone.Web().requests.size();
        phone.Run(60);
        EXPECT_LT(phone.Web().requests.size() - before, 10) << page;
    }
}

TEST_F(ShopPage, AnEmptyShopSaysSo) {
    Sell({});
    OpenShop();
    ExpectNoScreenFaults("shop-empty");
}
