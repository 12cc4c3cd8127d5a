/*
 * Plays one signed-in phone, ann, against a backend that runs inside the test, and checks what she
 * pays, receives and is told by the shop. Most steps send a real request through Post, Buy or
 * Watch and then compare wallet, purchase counts and pushed messages; a lambda given to server
 * reaches straight into the backend to change rules, fix random draws or book gifts. Time moves
 * when a test passes it, so sales, pauses and expiries are tried at their exact second. Repeating
 * a request, often across Restart, is the recurring check: it has to succeed again without paying
 * or charging twice.
 */
#include "game/backend/shop/Shop.h"

#include <filesystem>
#include <fstream>

#include "game/ads/video/WatchedVideo.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/backend/champs/Treasury.h"
#include "game/backend/shop/AdLadder.h"
#include "game/backend/shop/LootBoxes.h"
#include "game/backend/spinner/Spinner.h"
#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"
#include "game/backend/wallet/Progress.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/liveops/service/LiveOffers.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/shop/store/FakeAppStore.h"
#include "tests/game/backend/ChampCalls.h"
#include "tests/support/Mutate.h"

namespace backend {
namespace {

using gameContent::RewardType;

// Keeps one phone and one counter for the whole test. The counter feeds purchase ids, video ids
// and gift references alike, so calls that name no id are separate events, while a test that wants
// a repetition passes the same id twice.
class ShopCalls : public ChampCalls {
protected:
    static constexpr int Quarter = 900, Day = 86400;
    /// The items that ship.
    enum ShopItem {
        SeasonPass = 1,
        DailyGift = 101,
        // Takes 102 from its place after DailyGift. The video test names this item by the text
        // "102", so an entry put in between would break it there without a compile error.
        VideoTickets,
        HappyTickets = 104,
        StarterBundle = 201,
        Gems = 324,
        SeasonChest = 301,
        FiveTickets = 411,
        SilverChest = 421,
        FoxEars = 431
    };

    // The rule has to be set before Join, where the phone gets its token. Sixty days let a test
    // pass whole days without ann being signed out in the middle.
    ShopCalls() {
        server([](Backend& backend) { backend.GetRules().accessTokenSeconds = 60 * Day; });
        ann = Join(Ann);
    }
    // The receipt checker is set on the running backend, so a test that restarts the backend calls
    // this again before it presents another receipt.
    void UseStandInStore() {
        server([](Backend& backend) {
            backend.Get<StorePurchases>().CheckReceiptsWith(std::make_unique<StandInReceipts>());
        });
    }

    /// The error code; empty when all is well.
    std::string Post(const std::string& call, const std::string& body = "") {
        auto answer = Ask(ann.player, "POST", "wallet/apps/{app}/users/{user}/" + call, body);
        return answer.IsSuccess() ? "" : ErrorCode(answer);
    }
    // Without a requestId each call takes the next number and is a purchase of its own; with one
    // given, a second call is a repetition of the first. The counter moves only when no id is
    // given. The body is needed for live offers alone.
    std::string Buy(int item, const std::string& requestId = "", const std::string& body = "") {
        return Post(fmt::format("buyShopItem?shopItemId={}&requestId={}", item,
                                requestId.empty() ? ToText(++requests) : requestId),
                    body);
    }
    // The videoId plays the part that the requestId has in Buy: a fresh number unless the test
    // wants to report the same video twice.
    std::string Watch(const std::map<std::string, std::string>& parameters, const std::string& videoId = "") {
        return Post("rewardedVideo",
                    WriteJson(ads::WatchedVideo{videoId.empty() ? ToText(++requests) : videoId, "p", parameters}));
    }
    Json Counts() { return Read(Ask(ann.player, "POST", "wallet/apps/{app}/users/{user}/shopUserMetadata")); }
    // A currency for which she has no wallet counts as 0, so callers can compare before and after
    // without asking whether it exists.
    int Has(const std::string& currency) {
        for (const auto& wallet : Wallet(ann).virtualWallets)
            if (wallet.CurrencyType == currency) return wallet.Amount;
        return 0;
    }
    // Books directly, without a shop item. The numbered reference makes two equal gifts two
    // bookings. The amount may be negative, which tests use to reach an exact balance: with 500
    // coins, Give("COINS", 300 - 500) takes 200 away.
    void Give(const std::string& currency, int amount) {
        server([&](Backend& backend) {
            backend.Get<Wallets>().Book(ann.id, fmt::format("gift {}", ++requests), {.virtuals = {{currency, amount}}},
                                        "Gift");
        });
    }
    /// So many seconds past a midnight.
    void GoTo(int second) { Pass(Day - Now() % Day + second); }
    // Reads the clock inside a server call, so it is the backend's time, the one that Pass moves,
    // and not that of the machine.
    int64_t Now() {
        int64_t now = 0;
        server([&](Backend&) { now = NowInSeconds(); });
        return now;
    }

    Phone ann;
    int requests = 0;
};

// The second of two equal requests is answered without an error, as a phone that lost the first
// answer needs it, yet 250 coins go and 5 tickets come just once. The check after Restart shows
// that the request is remembered beyond the running process.
TEST_F(ShopCalls, APurchaseIsPaidBroughtAndCountedOnceForItsRequest) {
    int coins = Coins(ann), tickets = Has("TICKETS");
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Buy(FiveTickets, "same"), "");
    EXPECT_EQ(Coins(ann), coins - 250);
    EXPECT_EQ(Has("TICKETS"), tickets + 5);
    EXPECT_EQ(Counts().ToString(), R"([{"shopItemId":411,"metadata":{"0":{"occurrenceId":0,"purchaseCount":1}}}])");
    // Pushed has to come first, because it also fills ann.last, from which the next line reads the
    // message.
    EXPECT_THAT(Pushed(ann), testing::Contains("SHOP_USER_METADATA"));
    EXPECT_EQ(ann.last["SHOP_USER_METADATA"]["userShopItemMetadata"].ToString(), Counts().ToString());

    Restart();
    EXPECT_EQ(Buy(FiveTickets, "same"), "");
    EXPECT_EQ(Coins(ann), coins - 250);
}

// The shop is first changed to 80 coins for 2 tickets, then falls back to the shipped 250 for 5.
// The cheaper price counts at once; the dearer one only after a day. Price and contents stay
// together meanwhile: nobody pays 80 and gets 5.
TEST_F(ShopCalls, ADearerPriceHoldsOnceEveryPhoneShowsItAndALowerOneAtOnce) {
    Give("COINS", 1000);
    auto pays = [&] {
        int coins = Coins(ann), tickets = Has("TICKETS");
        EXPECT_EQ(Buy(FiveTickets), "");
        return std::pair(coins - Coins(ann), Has("TICKETS") - tickets);
    };
    server([](Backend& backend) {
        Json document = Backend::ReadContent("backend/Shop.json");
        // Edits the item as text, so the patterns have to match the price and the spacing exactly
        // as ToString writes them. If the shipped price changes, these literals have to change
        // with it.
        for (Json& item : document.EditMembers()["items"].EditItems())
            if (item["id"].AsInt() == FiveTickets)
                item = Json::Parse(Replace(Replace(item.ToString(), "250", "80"), R"("Amount":5)", R"("Amount":2)"));
        backend.Get<Shop>().Replace(document);
    });
    EXPECT_EQ(pays(), std::pair(80, 2));
    Restart(); // with the shipped price
    // The restart has loaded the dearer price, but the cheaper one was on show a moment ago and is
    // still honoured, which means that it outlived the old process.
    EXPECT_EQ(pays(), std::pair(80, 2));
    Pass(Day);
    EXPECT_EQ(pays(), std::pair(250, 5));
}

TEST_F(ShopCalls, WhatHeCantHaveCostsNothing) {
    Give("COINS", 300);
    // Second 840 of the day, a minute before the first quarter of an hour ends. The happy tickets
    // are off sale then, while at second 60 they can be bought, as the next test does.
    GoTo(Quarter - 60);
    // The whole wallet is kept as text, so a refusal that changed any currency or item in it would
    // show, and not just one that took coins.
    std::string before = WriteJson(Wallet(ann));
    for (auto [item, refusal] : {std::pair<int, const char*>(SeasonPass, "other_payment"),
                                 {VideoTickets, "other_payment"},
                                 {FiveTickets + 5000, "unknown_item"},
                                 {SeasonChest, "insufficient_balance"},
                                 {HappyTickets, "not_on_sale"}})
        EXPECT_EQ(Buy(item), refusal) << item;
    // A purchase without a requestId is refused outright, since a repetition of it couldn't be
    // recognised.
    EXPECT_EQ(Post("buyShopItem?shopItemId=411"), "invalid_request");
    EXPECT_EQ(WriteJson(Wallet(ann)), before);

    EXPECT_EQ(Buy(FoxEars), "");
    // After the first ears 500 + 300 - 600 = 200 coins are left, too few for a second pair. The
    // gift makes sure that the refusal comes from the limit and not from the balance.
    Give("COINS", 1000);
    EXPECT_EQ(Buy(FoxEars), "sold_out");
    EXPECT_EQ(Item(ann, "Fox Ears")["nftTemplateName"], "fox_ears");
    EXPECT_EQ(Coins(ann), 500 + 300 - 600 + 1000);
}

// Two limits run side by side: the gift comes back with the next day, the happy tickets with the
// next quarter of an hour. From second 60, passing a quarter leads to second 960, where the
// tickets are there again and the gift is still sold out. The second round starts after the
// following midnight.
TEST_F(ShopCalls, AnItemThatComesBackCanBeBoughtEachTime) {
    for (int round = 0; round < 2; ++round) {
        GoTo(60);
        EXPECT_EQ(Buy(DailyGift), "");
        EXPECT_EQ(Buy(DailyGift), "sold_out");
        EXPECT_EQ(Buy(HappyTickets), "");
        EXPECT_EQ(Buy(HappyTickets), "sold_out");
        Pass(Quarter);
        EXPECT_EQ(Buy(HappyTickets), "");
        EXPECT_EQ(Buy(DailyGift), "sold_out");
    }
}

TEST_F(ShopCalls, EachChestIsDrawnForItselfAndHoldsWhatIsCertain) {
    int drawn = 0;
    server([&](Backend& backend) {
        // Replaces chance: a chest with more than five possible drops gives the one at index 5,
        // the others give 0, 1, 2 in turn. Counting in drawn also proves how many of the smaller
        // draws took place.
        backend.Get<LootBoxes>().pick = [&](auto& drops) { return drops.size() > 5 ? 5 : drawn++; };
        // Pays the same reference "quest" twice. Only one payment may count, so four chests are
        // opened and not eight, and drawn ends at 3 for the silver ones: 2 from the first entry
        // and 1 from the second.
        for (int times = 0; times < 2; ++times)
            backend.Get<Treasury>().Pay(ann.id, "quest", FromJson<gameContent::Costs>(R"([
                                            {"rewardType": "LootBox", "amount": 2, "name": "silver_chest"},
                                            {"rewardType": "LootBox", "amount": 1, "name": "silver_chest"},
                                            {"rewardType": "LootBox", "amount": 1, "name": "gold_chest"}])"),
                                        "");
    });
    EXPECT_EQ(drawn, 3);
    EXPECT_EQ(Coins(ann), 500 + 300 + 600);
    EXPECT_EQ(Has("SEASONAL"), 5);
    EXPECT_EQ(Has("TICKETS"), 10 + 3 * 2 + 5);
    // Called for its effect on ann.last; the message names are of no interest here.
    Pushed(ann);
    const Json& opened = ann.last["LOOTBOX_REWARD_COMMAND_V2"]["LootboxRewardResponses"];
    // Stops the test when the number is wrong, because the next lines index up to the fourth
    // chest. An amount of 2 has become two separate entries, so index 2 is the last silver chest
    // and index 3 the golden one.
    ASSERT_EQ(opened.Items().size(), 4u);
    EXPECT_EQ(opened.Items()[2]["Rewards"].Items()[1]["currencyType"], "SEASONAL");
    EXPECT_EQ(opened.Items()[3]["Rewards"].Items()[1]["rarity"], "EPIC");

    Json odds =
        Read(Ask(ann.player, "GET", "unclassified/apps/{app}/users/{user}/lootboxesMetadata?lootBoxName=gold_chest"));
    double sum = 0;
    for (const Json& drop : odds.Items()) sum += drop["probability"].AsDouble();
    // Compared without any tolerance, so the percentages of the chest have to add up to 100
    // exactly, even as doubles.
    EXPECT_EQ(sum, 100);
}

// Money has already left the customer here, so the purchase limit must not hold back a delivery.
// The receipt's last word tells payments apart: t1 presented twice, with a restart between, counts
// once, while t2 is delivered although the bundle was bought before.
TEST_F(ShopCalls, WhatTheStoreWasPaidForComesOnceWhateverTheLimit) {
    UseStandInStore();
    auto present = [&](const std::string& receipt) {
        return Post("storePurchase", WriteJson(Json().Set("receipt", "stand-in " + receipt)));
    };
    EXPECT_EQ(present("starter_bundle t1"), "");
    Restart();
    UseStandInStore();
    // Set after Restart because the override belongs to the running backend. With the first drop
    // fixed, the contents of the second bundle are known: 20 + 5 tickets.
    server([](Backend& backend) { backend.Get<LootBoxes>().pick = [](auto&) { return 0; }; });
    EXPECT_EQ(present("starter_bundle t1"), "");
    EXPECT_EQ(Counts().Items()[0]["metadata"]["0"]["purchaseCount"], 1);
    int tickets = Has("TICKETS");
    EXPECT_EQ(present("starter_bundle t2"), "");
    EXPECT_EQ(Has("TICKETS"), tickets + 20 + 5);
}

// A second backend is started on the data folder of the first, but with content whose shop is
// empty. Someone who paid before the change must still get his coins, so FindProduct has to know
// coins_1000 although no section or item lists it any more.
TEST_F(ShopCalls, WhatTheStoreWasPaidForComesAlsoWhenItHasLeftTheShopSince) {
    TestFolder folder;
    const std::string content = folder.path + "/content";
    std::filesystem::copy("content", content, std::filesystem::copy_options::recursive);
    std::ofstream(content + "/backend/Shop.json") << R"({"sections": [], "items": []})";
    // The first backend has to end before the next one opens the same folder.
    server.Kill();
    LocalBackend next(server.Folder(), {.keyFolder = "build/test-keys"}, content);
    next([&](Backend& backend) {
        auto& shop = backend.Get<Shop>();
        EXPECT_FALSE(shop.FindProduct("unheard_of"));
        const Shop::Item* item = shop.FindProduct("coins_1000");
        // Leaves the lambda when nothing was found, as the pointer is dereferenced right after.
        ASSERT_TRUE(item);
        shop.DeliverPaid(ann.id, "store t1", *item);
        EXPECT_EQ(backend.Get<Wallets>().Of(ann.id).Virtual("COINS").Amount, 500 + 1000);
    });
}

// A video can pay in three ways: a shop item, a turn of the wheel or a step on the ladder. The
// parameters sent along choose which. Without believesVideos the backend refuses the report.
TEST_F(ShopCalls, AWatchedVideoPaysOnceForWhatItWasShown) {
    EXPECT_EQ(Watch({{"shopItemId", "102"}}), "videos_unavailable");
    server([](Backend& backend) {
        backend.GetRules().believesVideos = true;
        // Fixes the wheel on slot 1, so that it agrees with the spinSlotNumber which the videos
        // report below.
        backend.Get<Spinner>().pick = [](auto&) { return 1; };
    });
    int tickets = Has("TICKETS"), coins = Coins(ann);
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Watch({{"shopItemId", "102"}}, "same"), "");
    EXPECT_EQ(Has("TICKETS"), tickets + 2);
    EXPECT_EQ(Watch({{"shopItemId", "411"}}), "other_payment");

    const std::string wheel = "wallet/apps/{app}/users/{user}/placement/lp/platform/Android/";
    Read(Ask(ann.player, "GET", wheel + "getSelectedSpinSlot?is_paid=False"));
    Read(Ask(ann.player, "POST", wheel + "creditSpinnerRewards/v2?is_paid=False"));
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Watch({{"spinSlotNumber", "1"}}), "");
    // The balance in coins was read before the free spin, so the 100 cover the spin and both
    // videos together. The += also moves the expected balance on for the ladder checks; the macro
    // evaluates its argument once.
    EXPECT_EQ(Coins(ann), coins += 2 * 50);

    auto status = [&] {
        return Read(Ask(ann.player, "GET", "wallet/apps/{app}/platform/Android/user/{user}/getAdsLadderStatusForUser"));
    };
    std::set<int64_t> ends;
    // Four reports but three videos, with a minute between them. The ladder has three steps, so
    // together they pay 150 coins and 2 tickets, and the set of end times has to keep a single
    // entry.
    for (const char* video : {"first", "first", "second", "third"}) {
        EXPECT_EQ(Watch({{"adLocation", "AdsWidget"}}, video), "");
        ends.insert(status()["endTime"].AsInt64());
        Pass(60);
    }
    EXPECT_EQ(std::pair(Coins(ann), Has("TICKETS")), std::pair(coins += 50 + 100, tickets + 2 + 2))
        << "one was told twice";
    EXPECT_EQ(ends.size(), 1u) << "later videos don't put off the next ladder";
    Pushed(ann);
    EXPECT_EQ(ann.last["ADS_LADDER_STATUS_LS_RESPONSE"].ToString(), status().ToString());
    EXPECT_TRUE(status()["claimedAllLevels"].AsBool());
    // Goes to the very second of endTime, at which the ladder already has to be open again. The
    // next video then pays the 50 coins of the first step.
    Pass(status()["endTime"].AsInt64() - Now());
    EXPECT_FALSE(status()["claimedAllLevels"].AsBool());
    Watch({{"adLocation", "AdsWidget"}});
    EXPECT_EQ(Coins(ann), coins + 50);

    // Puts her on a level beyond the last step, as if steps had been removed while she was
    // climbing. The video must be accepted all the same and the ladder count as finished, without
    // reading past its end.
    server([&](Backend& backend) { backend.Get<AdLadder>().Of(ann.player.Id()).Level = 9; });
    EXPECT_EQ(Watch({{"adLocation", "AdsWidget"}}), "");
    EXPECT_TRUE(status()["claimedAllLevels"].AsBool()) << "of a ladder that has become shorter";
}

// Each claim brings 40 coins: 500, 540, 580. A claim during the pause is answered with the same
// text as the first, so it neither pays nor moves nextTimer, and at that very second the next one
// pays.
TEST_F(ShopCalls, TheFreeClaimComesBackAfterItsPause) {
    const std::string path = "platform/Android/country/US/";
    auto claim = [&] {
        return Read(Ask(ann.player, "POST", "wallet/apps/{app}/users/{user}/" + path + "claimEarnMore"));
    };
    EXPECT_EQ(Post(path + "earnMoreRewardDetails"), "");
    Json first = claim();
    EXPECT_EQ(claim().ToString(), first.ToString());
    EXPECT_EQ(Coins(ann), 540);
    Pass(first["nextTimer"].AsInt64() - Now());
    claim();
    EXPECT_EQ(Coins(ann), 580);
}

TEST_F(ShopCalls, ALiveOfferIsSoldToWhomItWasDeliveredOnceInEachDelivery) {
    Give("COINS", 2000);
    // Finds the uuid under which an offer is delivered at the present time of the backend. It
    // changes from day to day, so it has to be fetched anew after Pass; an unknown messageId gives
    // an empty text.
    auto delivery = [&](const char* messageId) {
        std::string uuid;
        server([&](Backend&) {
            for (const auto& offer : liveops::LiveOffers::All())
                if (offer.message.MessageId == messageId)
                    uuid = liveops::LiveOffers::DeliveryOf(offer, NowInMilliseconds())->Uuid;
        });
        return uuid;
    };
    // A live offer has no shop item of its own: it is bought as item -1, and the body says which
    // offer and which delivery is meant.
    auto buy = [&](const char* messageId, const std::string& uuid) {
        return Buy(-1, "", WriteJson(Json().Set("kinoaInAppMessageId", messageId).Set("kinoaInApMessageUuid", uuid)));
    };
    auto collect = [&](const char* messageId) {
        return Post("creditKinoaInAppMessageRewards",
                    WriteJson(Json().Set("inAppMessageId", messageId).Set("uuid", delivery(messageId))));
    };
    EXPECT_EQ(collect("fresh_legs"), "unknown_offer") << "he is a beginner";
    server([&](Backend& backend) { backend.Get<Progress>().Of(ann.id).xp.level = 6; });

    // The money is enough for both days: 2500 - 900 + 150 = 1750 coins remain for the second. That
    // everything works again the next day shows that the limit belongs to the delivery and not to
    // the offer.
    for (int day = 0; day < 2; ++day) {
        int coins = Coins(ann);
        EXPECT_EQ(buy("night_owl_racket", delivery("night_owl_racket")), "");
        EXPECT_EQ(buy("night_owl_racket", delivery("night_owl_racket")), "sold_out");
        EXPECT_EQ(Coins(ann), coins - 900);
        // Collecting twice is no error, unlike buying twice, but the 150 coins come once.
        for (int times = 0; times < 2; ++times) EXPECT_EQ(collect("fresh_legs"), "");
        EXPECT_EQ(Coins(ann), coins - 900 + 150);
        // The three refusals keep the ways of payment apart: what is free can't be bought, what
        // costs coins can't be collected for nothing, and the tiger bundle isn't sold for coins.
        EXPECT_EQ(buy("fresh_legs", delivery("fresh_legs")), "other_payment");
        EXPECT_EQ(collect("night_owl_racket"), "other_payment");
        EXPECT_EQ(buy("tiger_bundle", delivery("tiger_bundle")), "other_payment");
        // Has to be read before the day passes, as delivery would afterwards give the new uuid.
        std::string yesterday = delivery("night_owl_racket");
        Pass(Day);
        EXPECT_EQ(buy("night_owl_racket", yesterday), "unknown_offer");
    }
}

TEST_F(ShopCalls, SeasonGemsLastUntilItsRewardsAreCollectedAndArentSoldInTheLastDay) {
    server([](Backend& backend) { backend.GetRules().believesVideos = true; });
    Give("SEASONAL", 6);
    EXPECT_EQ(Watch({{"shopItemId", "321"}}), "");
    Json values = Read(Send("GET", "unclassified/staticValues"))["data"];
    auto pairs = FromJson<gameContent::KeyValuePairData>(values);
    Json currencies = Json::Parse(*pairs.FindExact("CURRENCY_METADATA"));
    // Stops one second before the reset. The sale is closed by then, but the gems are still there:
    // 6 given and 1 from the first video make 7. A second later, after signing in again, they are
    // gone.
    Pass(currencies["SEASONAL"]["resetEpochTime"].AsInt64() - Now() - 1);
    ann = Join(Ann);
    EXPECT_EQ(Watch({{"shopItemId", "321"}}), "not_on_sale");
    EXPECT_EQ(Has("SEASONAL"), 7);
    Pass(1);
    ann = Join(Ann);
    EXPECT_EQ(Has("SEASONAL"), 0);
}

TEST_F(ShopCalls, TicketsComeBackOneByOneUntilHeHasEnough) {
    Rules().accessTokenSeconds = Day;
    ann.player = SignIn(Ann, Ann);
    // Brings her to exactly 2 tickets, whatever she started with, so that she is below the
    // capacity and the regeneration starts.
    Give("TICKETS", 2 - Has("TICKETS"));
    EXPECT_THAT(Pushed(ann), testing::Contains("ENERGY_REGEN_CHANGED"));
    auto told = FromJson<wallet_and_xp::EnergyRegenInfo>(ann.last["ENERGY_REGEN_CHANGED"]);
    // One second before the announced time nothing may have come; at that second there is exactly
    // one more ticket. Half a day later the number stands at the capacity and not above it.
    Pass(*told.NextRegenTime - Now() - 1);
    EXPECT_EQ(Has("TICKETS"), 2);
    Pass(1);
    EXPECT_EQ(Has("TICKETS"), 3);
    Pass(Day / 2);
    EXPECT_EQ(Has("TICKETS"), *told.Capacity);
}

TEST_F(ShopCalls, ABoostIsSoldOnceForItsRequestAndOnlyAsOffered) {
    auto buy = [&](int strength, int seconds, int price, const std::string& requestId = "same") {
        Json boost = Json().Set("dailyRewardType", "XPMultiplier").Set("amount", strength).Set("duration", seconds);
        Json fee = Json().Set("amount", price).Set("currencyType", "COINS");
        auto answer = Ask(ann.player, "POST", "wallet/users/{user}/apps/{app}/purchaseReward?requestId=" + requestId,
                          Json().Set("rewardToPurchase", boost).Set("rewardToSpend", fee).ToString());
        return answer.IsSuccess() ? "" : ErrorCode(answer);
    };
    // Each case departs from the offer of strength 2 for 3600 seconds at 150 coins in one value:
    // strength, duration or price. The phone sends all three, so the backend has to compare them
    // with its own. These refusals use the requestId "same" and don't spend it, as the purchase
    // below succeeds with it.
    for (auto [strength, seconds, price] : {std::tuple(1000, 3600, 150), {2, 3'600'000, 150}, {2, 3600, 1}})
        EXPECT_EQ(buy(strength, seconds, price), "offer_changed");
    Give("COINS", 300 - Coins(ann));
    for (int times = 0; times < 2; ++times) EXPECT_EQ(buy(2, 3600, 150), "");
    EXPECT_EQ(Coins(ann), 150);
    // Had the repeated request counted, the boost would run for about 7200 seconds. The minute of
    // tolerance allows for time that passes during the requests.
    EXPECT_NEAR(Wallet(ann).boosts->Get("XPMultiplier").until - Now(), 3600, 60);
    EXPECT_EQ(buy(2, 3600, 150, "another"), "") << "exactly enough";
    EXPECT_EQ(buy(2, 3600, 150, "a third"), "insufficient_balance");
}

// Strength 3 runs for 900 seconds when strength 2 for another 900 is added: the stronger value
// stays and the end moves to 1800 seconds from now. The two payments need different references, or
// the second would pass for a repetition.
TEST_F(ShopCalls, AWeakerBoostMakesTheOneThatRunsLongerAndNotWeaker) {
    server([this](Backend& backend) {
        for (float strength : {3.0f, 2.0f})
            backend.Get<Treasury>().Pay(
                ann.id, "boost " + ToText(strength),
                {{.rewardType = RewardType::XPMultiplier, .amount = strength, .duration = Quarter}}, "Gift");
        auto boost = backend.Get<Wallets>().Of(ann.id).boosts.Get("XPMultiplier");
        EXPECT_EQ(boost.multiplier, 3);
        EXPECT_EQ(boost.until, NowInSeconds() + 2 * Quarter);
    });
}

TEST_F(ShopCalls, ABoostOfCoinsMultipliesWhatAMatchBringsAndNotItsFee) {
    server([this](Backend& backend) {
        auto& wallets = backend.Get<Wallets>();
        wallets.Of(ann.id).Extend("VirtualCurrencyMultiplier", 2, Quarter);
        // With a factor of 2 only the gain above the fee is doubled. Without a fee, 25 becomes 50.
        // A prize of 180 for a fee of 100 gives 100 + 2 * 80 = 260. A prize of 60 is less than the
        // fee, so there is no gain and it stays 60.
        for (auto [fee, prize, paid] : {std::tuple(0, 25, 50), {100, 180, 260}, {100, 60, 60}}) {
            // The same text goes to TakeFee and Credit and ties the prize to its fee. It differs
            // in each case, so no match is taken for an earlier one.
            std::string match = fmt::format("{} {}", fee, prize);
            ASSERT_TRUE(wallets.TakeFee(ann.id, match, {.virtualAmountList = {{fee, "COINS"}}}));
            EXPECT_EQ(wallets.Credit(ann.id, match, {.virtuals = {{prize, "COINS"}}}).virtuals[0].AmountNoDecimal(),
                      paid);
        }
    });
}

/// What the phone would leave out or show wrongly without a word.
TEST_F(ShopCalls, AllThatShipsCanBeShownPaidAndDelivered) {
    Json document = Backend::ReadContent("backend/Shop.json");
    auto sections = FromJson<std::vector<gameContent::ShopPlacementDto>>(document["sections"]);
    auto store = shop::FakeAppStore::Use();
    std::set<int32_t> ids;
    std::map<std::string, shop::MerchandizeOfferPopupData::Rewards> products;
    for (auto& item : FromJson<std::vector<gameContent::ShopItemDto>>(document["items"])) {
        SCOPED_TRACE(item.Description.Str());
        EXPECT_TRUE(ids.insert(item.Id).second);
        const Text& section = item.UiMetaData()->Placement;
        // The number of matching sections is compared with a truth value, so an item below 900 has
        // to fit exactly one section and the others none. An item that matched two sections would
        // fail as well.
        EXPECT_EQ(std::ranges::count_if(sections, [&](auto& one) { return Contains(section, one.Placement); }),
                  item.Id < 900);
        EXPECT_NE(item.ItemCardType(), gameContent::ShopItemCardType::None);
        // Holds in both directions: an item sold for real money has to be in the store's
        // catalogue, and one that isn't must not have an id found there.
        EXPECT_EQ(item.IsIapItem(), store->catalogue.contains(item.StoreId()));
        if (item.IsIapItem()) EXPECT_TRUE(products.emplace(item.StoreId(), item.RewardsList).second);
        server([&](Backend& backend) {
            for (const auto& reward : item.RewardsList) {
                if (reward.RewardType == RewardType::NFT) backend.Get<ItemKinds>().Gear(reward.TemplateName);
                if (reward.RewardType == RewardType::LootBox)
                    EXPECT_EQ(reward.DisplayName, EnumName(backend.Get<LootBoxes>().Get(reward.Name).kind));
            }
        });
    }
    for (const auto& offer : liveops::LiveOffers::All()) {
        shop::MerchandizeOfferPopupData data(liveops::LiveOffers::DeliveryOf(offer, 0), {}, nullptr);
        // An offer for real money shares its product id with a shop item, so both have to promise
        // the same rewards. For an id that no item has, the map gives an empty list, which fails
        // unless the offer is empty too.
        if (data.IsIapEvent()) EXPECT_EQ(WriteJson(products[data.GetpackagedId()]), WriteJson(data.RewardList()));
    }
}

TEST_F(ShopCalls, NoRequestHoweverBrokenBringsMoreThanItCosts) {
    UseStandInStore();
    server([](Backend& backend) { backend.GetRules().believesVideos = true; });
    // A fixed seed, so the same broken requests come in each run and a failure can be repeated.
    std::mt19937 luck(5);
    // The answers are ignored, since a mutated body may be refused or accepted. What counts is
    // that the backend goes on answering and that the 500 coins from the start are neither more
    // nor fewer at the end.
    for (size_t round = 0; round < Rounds(200); ++round)
        for (auto [call, body] :
             {std::pair("buyShopItem?shopItemId=-1&requestId=r",
                        R"({"kinoaInAppMessageId": "fresh_legs", "kinoaInApMessageUuid": "fresh_legs-1"})"),
              {"creditKinoaInAppMessageRewards", R"({"inAppMessageId": "fresh_legs", "uuid": "fresh_legs-1"})"},
              {"storePurchase", R"({"receipt": "stand-in gems_50 t1", "requestId": "r", "offer": {"a": 1}})"},
              {"rewardedVideo", R"({"videoId": "v", "placement": "p", "parameters": {"shopItemId": "411"}})"}})
            Ask(ann.player, "POST", "wallet/apps/{app}/users/{user}/" + std::string(call), Mutated(body, luck));
    EXPECT_EQ(Coins(ann), 500);
}

}
}
