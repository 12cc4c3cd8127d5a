/*
 * Drives the shop handler against a fake web server and hand-made items, and checks what it lists,
 * requests and announces. A test puts items into the shared static data, sets what an endpoint
 * answers and then calls the handler. A request is recorded as soon as it is made, but its answer
 * takes effect only once the app runs. Purchase counts arrive either as the reply to a request or
 * as a push, and a count that has grown can end a purchase just as its own answer does.
 */
#include "game/shop/ShopHandler.h"

#include <regex>

#include "game/api/AppModule.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/MarketplaceRecords.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/liveops/offers/KinoaActionHandler.h"
#include "game/shop/ItemEnd.h"
#include "game/shop/PurchaseOutcome.h"
#include "game/shop/bi/HomeWidgetsBi.h"
#include "game/shop/bi/ShopBuyFlowBi.h"
#include "game/shop/bi/ShopMerchandiseBi.h"
#include "game/ui/badges/BadgeHooks.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/Mutate.h"
#include "tests/support/SignedInPlayer.h"

namespace shop {
namespace {

using namespace testing;
using gameContent::ShopItemDto;
using gameContent::StaticDataUseCase;
using launchpad::BadgeHooks;
using Item = ShopHandler::Item;

class ShopHandlerTest : public SignedInPlayer {
protected:
    // Read once, so that the sale windows made by Add and the ends the tests expect are measured
    // from the same second.
    const int64_t now = TimeUtility::GetServerTime();
    // Taken before the constructor's body runs, and no longer valid once a test destroys the
    // handler's owner.
    ShopHandler& shop = *ShopHandler::Instance();

    ShopHandlerTest() {
        ShopHandler::Register();
        // Ties a placement to its category: an item placed at "coins" is found under "resources",
        // one placed at "season" under "seasonshop".
        StaticDataUseCase::Instance()->ShopPlacementData = {
            {{.Placement = "coins", .Category = "resources"}, {.Placement = "season", .Category = "seasonshop"}}};
        app.web.On("POST", "/buyShopItem", {.status = 200, .body = "sold"});
        Counts("[]");
    }

    /// On sale from an hour ago for two hours, at 5 coins.
    Item Add(int id, const std::string& placement = "coins", const std::function<void(ShopItemDto&)>& change = {}) {
        auto item = std::make_shared<ShopItemDto>();
        item->Id = id;
        item->AppId = api::AppModule::GetGameId();
        item->storeId = "Item" + ToText(id);
        item->PurchaseConstraints = {.UserPurchaseLimit = 1, .StartDate = now - 3600, .EndDate = now + 3600};
        item->UiMetaDataList = {{.Placement = placement}};
        item->CostDataList = {{{.RewardType = gameContent::RewardType::VirtualCurrency, .CurrencyType = "COINS"}}};
        // Runs after the defaults, so a test can overrule them, and before the shared list gets
        // the item.
        if (change) change(*item);
        StaticDataUseCase::Instance()->shopItems.push_back(item);
        // Lists that were already filtered from shopItems don't hold the new item and have to be
        // built again.
        StaticDataUseCase::Instance()->DropFilteredLists();
        return item;
    }
    // The Id keeps its default of 0, so Ids shows such an offer as 0. It isn't put into the static
    // data; a test hands it over itself.
    static Item LiveOffer(const std::string& message) {
        auto item = std::make_shared<ShopItemDto>();
        item->KinoaMessageId = item->KinoaUuId = message;
        return item;
    }
    static std::vector<int> Ids(const ShopHandler::Items& items) {
        std::vector<int> ids;
        for (const Item& item : items) ids.push_back(item->Id);
        return ids;
    }
    // Sets what later requests for the counts are told. The handler learns of it only when it asks
    // and the app runs.
    void Counts(const std::string& json) { app.web.On("POST", "/shopUserMetadata", {.status = 200, .body = json}); }
    // Delivers counts at once, with no request and without running the app.
    static void Push(const std::string& counts) {
        wallet_and_xp::GlobalResource::Instance()->ShopUserMetadataReceived(
            Json::Parse(R"({"userShopItemMetadata": )" + counts + "}"));
    }
    // Matches a part of the URL: "buyShopItem" counts purchases of whatever kind, and adding the
    // query narrows it to one item and request id.
    int Requests(std::string_view endpoint) const {
        return static_cast<int>(std::ranges::count_if(
            app.web.requests, [&](const WebRequest& request) { return engine::Contains(request.url, endpoint); }));
    }
};

TEST_F(ShopHandlerTest, ListsWhatThePlayerMayBuyNow) {
    // Makes a change for Add that sets one field of the constraints. The field and value are
    // captured by copy, as they are gone when the change is called.
    auto limits = [](auto field, auto value) {
        return [=](ShopItemDto& item) { item.PurchaseConstraints.*field = value; };
    };
    using Limits = gameContent::PurchaseConstraints;
    // The placement only contains "coins". That is enough for GetPlacementItems, where rank 2 puts
    // the item last, but not for the category, which knows the placement "coins" alone.
    Add(1, "coins and gems", [](ShopItemDto& item) { item.UiMetaDataList[0].ItemRank = 2; });
    Add(2);
    Add(3, "gems");
    Add(4, "coins", [](ShopItemDto& item) { item.UiMetaDataList[0].ForceInvisible = true; });
    // Both ends of the window are exclusive: an item that starts or ends at exactly this second
    // isn't listed.
    Add(5, "coins", limits(&Limits::StartDate, now));
    Add(6, "coins", limits(&Limits::EndDate, now));
    Add(7, "coins", limits(&Limits::UserPurchaseLimit, 0));
    // A schedule that can't be read keeps the item off sale instead of leaving it on sale
    // throughout.
    Add(8, "coins", limits(&Limits::CronString, Text("once in a while")));
    Add(9, "coins", [](ShopItemDto& item) { item.UiMetaDataList.clear(); });
    // An occurrence begins every 10 minutes and lasts 600 seconds, up to the start of the next, so
    // the item is on sale whenever the test runs.
    Add(10, "coins", [](ShopItemDto& item) {
        item.PurchaseConstraints.CronString = "*/10 * * * *";
        item.PurchaseConstraints.Duration = 600;
    });
    EXPECT_THAT(Ids(shop.GetPlacementItems("coins")), ElementsAre(2, 10, 1));
    EXPECT_THAT(Ids(shop.GetShopItemsByCategory("resources")), ElementsAre(2, 10));
    // Store ids are compared without regard to case. Item 4 is invisible, so it isn't active, yet
    // GetShopItemDto still finds it.
    EXPECT_EQ(shop.GetActiveShopItem("ITEM2")->Id, 2);
    EXPECT_FALSE(shop.GetActiveShopItem("item4"));
    EXPECT_TRUE(shop.GetShopItemDto("item4"));
}

TEST_F(ShopHandlerTest, LiveOffersStandBesideTheShopsItems) {
    shop.AddKinoaItemInShopData(LiveOffer("a"));
    // Adding an item rebuilds the shop's lists, and the offer added before has to outlast that.
    Add(1);
    shop.AddKinoaItemInShopData(LiveOffer("b"));
    Item newer = LiveOffer("a");
    shop.AddKinoaItemInShopData(newer);
    // Two offers and not three: the second "a" took the place of the first. The shop's own item
    // comes first although an offer was added before it.
    EXPECT_THAT(Ids(shop.GetShopData()), ElementsAre(1, 0, 0));
    EXPECT_EQ(shop.GetShopItemForKinoa("a"), newer);
    shop.RemoveKinoaItemFromShopData("a");
    EXPECT_FALSE(shop.GetShopItemForKinoa("a"));
    shop.RemoveAllKinoaItems();
    EXPECT_THAT(Ids(shop.GetShopData()), ElementsAre(1));
}

TEST_F(ShopHandlerTest, ManyQuestionsAreOneRequestForTheCounts) {
    Counts(R"([{"shopItemId": 1, "metadata": {"0": {"purchaseCount": 1}}}])");
    Item item = Add(1);
    // The first question is answered before the counts are known, as if nothing had been bought,
    // and it sends for them.
    EXPECT_FALSE(item->PurchaseLimitReached());
    for (int i = 0; i < 5; ++i) shop.GetShopData();
    app.Run(0.1);
    // The count of 1 has arrived and meets the limit of 1 that Add sets.
    EXPECT_TRUE(item->PurchaseLimitReached());
    // Five more questions over five seconds find the counts already fetched and send nothing.
    for (int i = 0; i < 5; ++i, app.Run(1)) shop.GetShopData();
    EXPECT_EQ(Requests("shopUserMetadata"), 1);

    // A caller with a callback gets a request of its own even though counts are known. The reply
    // can't be read as counts, so the earlier ones stay and the limit is still reached.
    Counts("no list");
    shop.FetchPurchaseLimit([](const api::NetworkResponse&) {});
    app.Run(0.1);
    EXPECT_EQ(Requests("shopUserMetadata"), 2) << "somebody waits for it";
    EXPECT_TRUE(item->PurchaseLimitReached());
}

TEST_F(ShopHandlerTest, TwoTapsBuyOnce) {
    std::vector<std::string> answers;
    Subscription heard = ShopHandler::ShopItemPurchasedResponseEvent->Add(
        [&](int64_t code, const ShopHandler::Response& said, bool isPushed) {
            answers.push_back(fmt::format("{} {} {}", code, said ? said->detail.Str() : "-", isPushed));
        });
    shop.BuyShopItem("7", "request-1", "shop");
    // Dropped, because the first purchase of item 7 has no answer yet. The new request id makes no
    // difference.
    shop.BuyShopItem("7", "request-2", "shop");
    EXPECT_EQ(Requests("buyShopItem?shopItemId=7&requestId=request-1&source=shop"), 1);
    EXPECT_EQ(Requests("buyShopItem"), 1);
    app.Run(0.1);
    // A purchase that was answered sends for the counts by itself.
    EXPECT_EQ(Requests("shopUserMetadata"), 1);
    Push(R"([{"shopItemId": 7}])");
    // The purchase's own answer carries a response and false. Counts carry no response and true,
    // whether they were fetched or pushed.
    EXPECT_THAT(answers, ElementsAre("200 sold false", "200 - true", "200 - true"))
        << "fetched counts, and pushed ones";
    // The earlier purchase has been answered, so the same item can be bought again.
    shop.BuyShopItem("7", "request-3", "shop");
    EXPECT_EQ(Requests("buyShopItem"), 2);
}

TEST_F(ShopHandlerTest, APurchaseWhoseAnswerIsLostIsRepeatedUntilItsCountHasGrown) {
    int answers = 0;
    Subscription heard =
        ShopHandler::OnBuyAnswer->Add([&](const std::string&, int64_t, const ShopHandler::Response&) { ++answers; });
    // Returns the URL of the latest request of whatever kind, read after the app has run for the
    // given time.
    auto buy = [&](const char* request, double seconds) {
        shop.BuyShopItem("7", request, "shop");
        app.Run(seconds);
        return engine::Replace(app.web.requests.back().url, "&source=shop", "");
    };
    app.web.On("POST", "/buyShopItem", {.status = 0});
    buy("a", 0.1);
    // Neither failure settles whether "a" was carried out, so the next attempt goes out under "a"
    // again, and the server can tell that it is the same purchase. Running 0 seconds reads the URL
    // before the answer comes in.
    for (int failure : {502, 401}) {
        app.web.On("POST", "/buyShopItem", {.status = failure});
        EXPECT_THAT(buy("b", 0), HasSubstr("requestId=a"));
        app.Run(0.1);
    }
    app.web.Hold();
    // No answer comes while the web is held. After 11 seconds the waiting request no longer blocks
    // a new attempt, which still carries "a".
    EXPECT_THAT(buy("b", 11), HasSubstr("requestId=a"));
    EXPECT_THAT(buy("c", 11), HasSubstr("requestId=a"));
    // The count of item 7 has grown from nothing to 1, so "a" did go through. The next purchase is
    // a new one and uses its own id, "d".
    Push(R"([{"shopItemId": 7, "metadata": {"0": {"purchaseCount": 1}}}])");
    EXPECT_THAT(buy("d", 0.1), HasSubstr("requestId=d"));
    app.web.On("POST", "/buyShopItem", {.status = 200});
    app.web.Release();
    app.Run(0.1);
    // The answers 0, 502 and 401 make three, and "d" the fourth. The two held requests for "a"
    // were given up, and their late answers are not announced.
    EXPECT_EQ(answers, 4) << "to the first three requests, and to the last";
}

TEST_F(ShopHandlerTest, ALiveOfferIsBoughtByItsMessage) {
    std::vector<int64_t> told;
    auto outcome = PurchaseOutcome::Follow(
        LiveOffer("m1"), [&](int64_t code, const PurchaseOutcome::Response&) { told.push_back(code); });
    auto& trigger = liveops::KinoaActionHandler::Instance()->OnInAppCurrencyPurchaseTrigger;
    liveops::KinoaBuyShopItemParameters offer;
    // The second "m1" is dropped while the first waits, but "m2" goes out at once, although all
    // three share the request id: open purchases of offers are told apart by message. That makes
    // two requests.
    for (const char* message : {"m1", "m1", "m2"}) {
        offer.KinoaInAppMessageId = message;
        trigger(offer, "r1", "home");
    }
    EXPECT_EQ(Requests("buyShopItem?shopItemId=-1&requestId=r1&source=home"), 2);
    EXPECT_THAT(app.web.requests.back().body, HasSubstr(R"("kinoaInAppMessageId":"m2")"));
    // A count for item 0 says nothing about the offer, even though its Id is 0. Only the answer to
    // the purchase of "m1" ends it, and the answer for "m2" isn't told to this follower.
    Push(R"([{"shopItemId": 0, "metadata": {"0": {"purchaseCount": 1}}}])");
    EXPECT_THAT(told, IsEmpty());
    app.Run(0.1);
    EXPECT_THAT(told, ElementsAre(200));
}

TEST_F(ShopHandlerTest, APurchaseEndsWithItsOwnAnswerOrWithItsCount) {
    constexpr const char *Once = R"([{"shopItemId": 1, "metadata": {"0": {"purchaseCount": 1}}}])",
                         *Other = R"([{"shopItemId": 2, "metadata": {"0": {"purchaseCount": 1}}}])";
    enum Step { PushOnce, PushOther, Bought, Refused, NoNetwork, OtherBought };
    struct Case {
        std::vector<Step> steps;
        std::vector<int64_t> told;
    };
    Item item = Add(1);
    // An answer or count of another item is ignored. Whichever of the item's own comes first ends
    // the purchase, and the later one is silent: {PushOnce, Bought} tells 200 once. A refusal is
    // told even after the count, hence {200, 400}. A lost answer, 0, is told but leaves the
    // purchase open, so the count that follows still adds 200; after the count it is silent.
    for (const Case& one :
         {Case{{PushOther, Bought, PushOnce}, {200}}, Case{{PushOnce, Bought}, {200}},
          Case{{PushOnce, Refused, PushOnce}, {200, 400}}, Case{{Refused, PushOnce}, {400}},
          Case{{NoNetwork, PushOnce}, {0, 200}}, Case{{PushOnce, NoNetwork}, {200}}, Case{{OtherBought}, {}}}) {
        // The counts outlive a case. Without this, the 1 from the case before would remain, and
        // PushOnce would no longer be a growth.
        shop.SetShopItemsPurchaseCount({});
        std::vector<int64_t> told;
        auto outcome = PurchaseOutcome::Follow(
            item, [&](int64_t code, const PurchaseOutcome::Response&) { told.push_back(code); });
        for (Step step : one.steps) {
            if (step == PushOnce || step == PushOther) Push(step == PushOnce ? Once : Other);
            if (step == Bought) (*ShopHandler::OnBuyAnswer)("1", 200, nullptr);
            if (step == OtherBought) (*ShopHandler::OnBuyAnswer)("2", 200, nullptr);
            // Refusals and lost answers are given to the outcome directly, while successes go
            // through the shop's event, where the item id decides who is meant.
            if (step == Refused) outcome->Answer(400);
            if (step == NoNetwork) outcome->Answer(0);
        }
        EXPECT_EQ(told, one.told) << PrintToString(one.steps);
    }
}

TEST_F(ShopHandlerTest, AnItemIsNewUntilThePlayerHasSeenIt) {
    Item item = Add(12);
    EXPECT_TRUE(BadgeHooks::Ask(BadgeHooks::NewShopItemAvailable));
    shop.ClearNewShopItemId("12");
    EXPECT_FALSE(BadgeHooks::Ask(BadgeHooks::NewShopItemAvailable));
    // Stands for a restart: what was seen must have been stored outside the handler. `shop` refers
    // to a destroyed object from here on, so the lines below ask for the instance again.
    DestroyNow(engine::Ref(&shop.Owner()));
    EXPECT_FALSE(BadgeHooks::Ask(BadgeHooks::NewShopItemAvailable)) << "after a restart";
    ShopHandler::Instance()->ClearLastSeenEventId("12");
    EXPECT_TRUE(ShopHandler::Instance()->IsNewShopItem(*item)) << "it has come back";
}

TEST_F(ShopHandlerTest, BadgesAskForVideosAndForWhatTheSeasonsGemsPay) {
    Add(1, "coins", [](ShopItemDto& item) { item.CostDataList[0][0].RewardType = gameContent::RewardType::WatchAds; });
    EXPECT_TRUE(BadgeHooks::Ask(BadgeHooks::IsAdAvailable));
    // The item is placed at "coins", which belongs to resources, so the badge for offers stays
    // off.
    EXPECT_TRUE(BadgeHooks::Ask(BadgeHooks::IsAdAvailableInResources));
    EXPECT_FALSE(BadgeHooks::Ask(BadgeHooks::IsAdAvailableInOffers));

    auto forGems = [](int gems, gameContent::RewardType reward) {
        return [=](ShopItemDto& item) {
            item.CostDataList[0][0].CurrencyType = GameConfigManager::Instance->GetSeasonalCurrencyKey();
            item.CostDataList[0][0].Amount = gems;
            item.RewardsList = {{.RewardType = reward}};
        };
    };
    auto ask = [] {
        return std::array{BadgeHooks::Ask(BadgeHooks::CanPurchaseItemInShop),
                          BadgeHooks::Ask(BadgeHooks::CanPurchaseItemInSeasonalShop),
                          BadgeHooks::Ask(BadgeHooks::CanOpenLootBoxWithSeasonalGems)};
    };
    // The loot box costs 20 gems and the NFT 10, so a balance of 10 pays for the NFT alone.
    Add(2, "season", forGems(20, gameContent::RewardType::LootBox));
    Add(3, "season", forGems(10, gameContent::RewardType::NFT));
    EXPECT_THAT(ask(), ElementsAre(false, false, false));
    wallet_and_xp::VirtualWallet gems;
    gems.CurrencyType = GameConfigManager::Instance->GetSeasonalCurrencyKey();
    gems.Amount = 10;
    wallet_and_xp::Wallet::Instance()->SetVirtualWallet(gems, false);
    shop.isUserVisitedShop = true;
    // The NFT is within reach, which lights the seasonal shop. The loot box is 10 gems short, so
    // its badge stays off.
    EXPECT_THAT(ask(), ElementsAre(false, true, false));
    EXPECT_TRUE(BadgeHooks::Ask(BadgeHooks::IsUserVisitedShop));
}

TEST_F(ShopHandlerTest, BrokenItemsAndCountsDoNoHarm) {
    // The schedule keeps the undamaged item on sale at every moment, so a round is not lost to the
    // time of day.
    Add(1, "season", [&](ShopItemDto& item) {
        item.PurchaseConstraints.CronString = "*/10 * * * *";
        item.PurchaseConstraints.Duration = 600;
        item.RewardsList = {{.RewardType = gameContent::RewardType::LootBox}};
    });
    const std::string sound = WriteJson(StaticDataUseCase::Instance()->shopItems),
                      counts = R"([{"shopItemId": 1, "metadata": {"3": {"occurrenceId": 3, "purchaseCount": 1}}}])";
    // A fixed seed gives the same sequence on each run, so a failing round can be repeated; the
    // trace shows its text.
    std::mt19937 luck(3);
    int listed = 0;
    for (size_t round = 0; round < Rounds(300); ++round) {
        std::string broken = Mutated(sound, luck);
        SCOPED_TRACE(broken);
        // Damage that makes the text unreadable ends the round here. The next one starts again
        // from the sound text, so damage doesn't add up.
        if (!TryReadJson(broken, StaticDataUseCase::Instance()->shopItems)) continue;
        // A list that can be read may still hold a null in place of an item, and the loop at the
        // end dereferences what is listed.
        std::erase(StaticDataUseCase::Instance()->shopItems, nullptr);
        StaticDataUseCase::Instance()->DropFilteredLists();
        Json push;
        if (TryReadJson(Mutated(counts, luck), push)) (*wallet_and_xp::GlobalResource::OnShopItemsPurchaseCount)(push);
        for (BadgeHooks::Question* badge : {&BadgeHooks::NewShopItemAvailable, &BadgeHooks::IsAdAvailable,
                                            &BadgeHooks::CanOpenLootBoxWithSeasonalGems})
            BadgeHooks::Ask(*badge);
        auto items = shop.GetPlacementItems("season");
        ShopHandler::AllItemsHavingSameTime(items), ShopHandler::HideTimer(items);
        for (const Item& item : items) ItemEnd(*item), ShopBiBase::GetCommonStringParams(*item), ++listed;
    }
    // The rounds themselves expect nothing but to get through. This makes sure that enough damaged
    // items were still listed for that to mean something.
    EXPECT_GT(listed, 50);
}

TEST_F(ShopHandlerTest, AnalyticsHearOfTabsClicksAndOffers) {
    auto analytics = FakeStrellBi::Use();
    Item item = Add(1, "coins", [](ShopItemDto& coins) { coins.UiMetaDataList[0].Title = "Purse"; });
    *UiManager::TriggerSource = "challenge_view";
    SeasonalShopBi().SendSeasonalShopViewOpen("Offers");
    EXPECT_THAT(ShopBiBase::PlacementsJson(), HasSubstr(R"("category":"resources")"));
    ShopBuyFlowBi().SendUserClick("confirm", "Resources", *item, "id-1", true);
    *UiManager::TriggerSource = "footer";
    ShopMerchandiseBi().SendMerchandiseBi("popup", "open", "info", "BUY", *item, "", "battle_won", "", "firebase");
    (*launchpad::HomeWidgetsBi::OnMonetizationWidgetClick)(*item, "active");
    // Without the item and the balances, as JSON.
    std::vector<std::string> sent;
    // The lookahead leaves " str_field11" in place, so the fields around the removed JSON still
    // join up with the expected text.
    for (const std::string& line : analytics->Sent())
        sent.push_back(
            std::regex_replace(line, std::regex(R"( str_field10=\{.*\}(?= str_field11)| str_field17=\[\])"), ""));
    // Shared by the three lines that are about an item. The opening of a tab has no item and lacks
    // these fields.
    const std::string common = " str_field11=resources str_field13=-1 str_field18=0";
    EXPECT_THAT(
        sent,
        ElementsAre(
            "shop_flow str_field0=view_open str_field2=offers str_field3=challenge_view str_field7=challenge_card",
            "shop_flow str_field0=click str_field1=confirm" + common +
                " str_field2=resources str_field3=challenge_view str_field4=info_popup str_field6=Purse"
                " str_field7=challenge_card str_field8=id-1 str_field9=-1"
                " int_field16=-1 int_field8=1 float_field9=1768482048",
            "miscellaneous_popups str_field0=popup str_field1=open" + common +
                " str_field2=info str_field3=unknown str_field4=battle_won str_field5=BUY str_field6=Purse"
                " str_field7=firebase str_field9=-1 int_field16=-1 int_field8=1 float_field9=1768482048",
            "launchpad_view str_field0=click str_field1=merchandizing_widget" + common +
                " str_field3=unknown str_field5=active str_field6=Purse str_field9=-1"));
}

TEST_F(ShopHandlerTest, AHeaderCountsDownForItemsThatEndTogether) {
    auto once = [&](int64_t end) {
        return Add(1, "coins", [=](ShopItemDto& item) { item.PurchaseConstraints.EndDate = end; });
    };
    auto daily = [&](int64_t duration) {
        return Add(1, "coins", [=](ShopItemDto& item) {
            item.PurchaseConstraints.CronString = "0 0 * * *";
            item.PurchaseConstraints.Duration = duration;
        });
    };
    // It ends at another time than the rest but is invisible, so it must not keep them from
    // sharing a countdown.
    Item hidden = once(now + 1);
    hidden->UiMetaDataList[0].ForceInvisible = true;
    int64_t end = now + 3600;
    EXPECT_TRUE(ShopHandler::AllItemsHavingSameTime({once(end), once(end), hidden}));
    EXPECT_FALSE(ShopHandler::AllItemsHavingSameTime({once(end), once(end + 1)}));
    // Items on a schedule are compared by schedule and duration, so 60 and 61 seconds differ. One
    // on a schedule never shares a countdown with one that has a fixed end, as the case after next
    // shows.
    EXPECT_TRUE(ShopHandler::AllItemsHavingSameTime({daily(60), daily(60)}));
    EXPECT_FALSE(ShopHandler::AllItemsHavingSameTime({daily(60), daily(61)}));
    EXPECT_FALSE(ShopHandler::AllItemsHavingSameTime({daily(60), once(end)}));
    // With no visible item there is nothing to count down to.
    EXPECT_TRUE(ShopHandler::HideTimer({hidden}));
    EXPECT_FALSE(ShopHandler::HideTimer({hidden, once(end)}));

    Item item = daily(86400);
    // An occurrence starts at midnight and lasts a day, so it ends at the next midnight. With now
    // = 90000, 90000 / 86400 is 1, and (1 + 1) * 86400 = 172800.
    EXPECT_EQ(ItemEnd(*item), (now / 86400 + 1) * 86400);
    item->ShouldUseFakeTimer = true;
    // Now the expected end is an hour from now, which is also the EndDate that Add gave the item,
    // and no longer midnight.
    EXPECT_EQ(ItemEnd(*item), end);
}

}
}
