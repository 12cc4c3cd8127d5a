/*
 * Sells champs between two players, and between players and simulated traders, through the calls
 * that a phone makes. The fixture gives Ann the champ and Bob 50 in money; Offer lists the champ,
 * Advert finds it as a given phone sees it, and Buy takes it at the price shown there. The tests
 * then look at both balances, at the sale that the seller hears of, and at what a restart or a
 * failure leaves. Traders take part only where a test switches them on in the rules.
 */
#include "game/backend/market/Traders.h"
#include "game/backend/wallet/SampleAccount.h"
#include "tests/game/backend/ChampCalls.h"

using testing::Contains;

namespace backend {
namespace {

/// Ann has a champ to sell, and Bob has money.
struct MarketCalls : ChampCalls {
    MarketCalls() {
        Pay(ann, R"([{"rewardType": "NFT", "nftType": "NFT", "templateName": "Pim", "amount": 1}])");
        Pay(bob, R"([{"rewardType": "DepositCurrency", "currencyCode": "QEL", "amount": 50}])");
        // Reads away the news of these gifts, so that a test hears only what its own sale brings.
        Pushed(ann);
        // Has the form "characterId=...", so it serves as the query of a call and is compared with
        // ids that get the same prefix.
        pim = Id(ann, "Pim");
    }

    Json Offer(const std::string& price) {
        return Read(
            Post(ann, "listNftV1", pim + "&characterType=NFT", R"({"currency": "QEL", "price": )" + price + "}"));
    }
    /// As buyers see it; null when it isn't there.
    Json Advert(const Phone& phone, const std::string& query = "characterType=NFT&ps=100&startId=0") {
        for (const Json& item : Get(phone, "listings?" + query).Items())
            if ("characterId=" + item["characterId"].AsText() == pim) return item;
        return nullptr;
    }
    engine::WebResponse Buy(const Phone& phone, const Json& advert, const std::string& price = "") {
        // Without a price of its own the call names the one on the advert. Another price plays a
        // phone that shows an old one.
        return Post(phone, "buyNftInVM",
                    "currency=QEL&userMarketplaceListingId=" + advert["userMarketplaceListingDto"]["id"].AsText() +
                        "&buyerListingPrice=" + (price.empty() ? PriceOf(advert) : price));
    }
    static std::string PriceOf(const Json& item) { return item["marketplaceListingParamsList"][0]["price"].AsText(); }
    Decimal Money(const Phone& phone) { return Wallet(phone).realWallet.Balance(); }
    size_t CountChamps() { return Get(bob, "listings?characterType=NFT&ps=100&startId=0").Items().size(); }

    // Members are initialised before the constructor's body runs, so both phones have joined when
    // it pays them.
    Phone ann = Join(Ann), bob = Join(Bob);
    std::string pim;
};

TEST_F(MarketCalls, TheBuyerPaysTheFeesAndTheSellerHearsOfHisMoney) {
    // With the racket on her champ the offer changes two items: the champ is listed, and the
    // racket comes off.
    Read(Post(ann, "equip", pim + "&gearId=" + Item(ann, "Fox Racket")["characterId"].AsText()));
    Json changed = Offer("10");
    EXPECT_EQ(changed.Items().size(), 2);
    EXPECT_EQ(PriceOf(changed[0]), "10");
    // The default of -1 tells a missing member from the 0 of a racket that nobody wears.
    EXPECT_EQ(changed[1]["gearParentId"].AsInt(-1), 0);
    EXPECT_EQ(ErrorCode(Post(ann, "scrap", pim)), "not_scrappable");

    Json advert = Advert(bob);
    // The buyer's price has the fees in it, 0.75 on an offer of 10, while the seller goes on
    // seeing her own 10.
    EXPECT_EQ(Decimal::Parse(PriceOf(advert)), Decimal::Parse("10.75"));
    EXPECT_EQ(PriceOf(Advert(ann)), "10");
    EXPECT_EQ(ErrorCode(Buy(ann, advert)), "own_listing");
    EXPECT_EQ(ErrorCode(Buy(bob, advert, "10")), "PRICE_CHANGE");
    // The second call repeats a purchase that is done. It gets the same answer and costs nothing
    // more: 50 - 10.75 = 39.25.
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Read(Buy(bob, advert))["userId"], bob.id);
    EXPECT_EQ(Money(bob), Decimal::Parse("39.25"));
    EXPECT_EQ(Money(ann), 10);
    EXPECT_TRUE(Item(ann, "Pim").IsNull());
    // The default of true makes a missing member fail the test as well.
    EXPECT_FALSE(Item(bob, "Pim")["listed"].AsBool(true));
    EXPECT_THAT(Pushed(ann), Contains("CHARACTER_SOLD"));
    EXPECT_EQ("characterId=" + ann.last["CHARACTER_SOLD"]["characterId"].AsText(), pim);
    EXPECT_TRUE(Get(ann, "soldCharacters").Items().empty());
}

TEST_F(MarketCalls, ARewardInMoneyIsBookedToTheLastDigit) {
    Pay(bob, R"([{"rewardType": "DepositCurrency", "currencyCode": "QEL", "amount": 0.1},
                 {"rewardType": "BonusCurrency", "currencyCode": "QEL", "amount": 0.2}])");
    // Compared as decimals, so 50 + 0.1 must be exactly 50.1, without the traces of a binary
    // fraction.
    RealWallet money = Wallet(bob).realWallet;
    EXPECT_EQ(std::pair(money.depositAmount, money.bonusAmount),
              std::pair(Decimal::Parse("50.1"), Decimal::Parse("0.2")));
}

TEST_F(MarketCalls, WhoWasAwayHearsOfHisSaleOnce) {
    Offer("10");
    Json advert = Advert(bob);
    // With no connection the sale can't be pushed to her, and has to wait until she asks.
    Vanish(ann);
    Read(Buy(bob, advert));
    EXPECT_EQ("characterId=" + Get(ann, "soldCharacters")[0]["characterId"].AsText(), pim);
    EXPECT_TRUE(Get(ann, "soldCharacters").Items().empty());
}

TEST_F(MarketCalls, WhoHasHisChampBackDoesNotHearThatItIsSold) {
    Offer("10");
    Json advert = Advert(bob);
    Vanish(ann);
    std::string champ = Read(Buy(bob, advert))["characterId"].AsText();
    // Gives the champ back without a sale, so the news that waits for her is no longer true.
    server([&](Backend& backend) { backend.Get<Collections>().Move(champ, ann.id); });
    EXPECT_TRUE(Get(ann, "soldCharacters").Items().empty());
}

TEST_F(MarketCalls, WhoFallsSilentHearsOfHisSaleWhenHeAsks) {
    Offer("10");
    Json advert = Advert(bob);
    // Her connection is still open, but twenty seconds without a word mean that a push may reach
    // nobody. The sale must therefore be kept for her question as well.
    server.Step(20);
    Read(Buy(bob, advert));
    EXPECT_EQ("characterId=" + Get(ann, "soldCharacters")[0]["characterId"].AsText(), pim);
}

TEST_F(MarketCalls, EachSaleIsPaidAlsoAfterARestart) {
    Pay(ann, R"([{"rewardType": "NFT", "nftType": "NFT", "templateName": "Juno", "amount": 1}])");
    for (const char* champ : {"Pim", "Juno"}) {
        // Offer and Advert go by this id, so it has to name the champ whose turn it is.
        pim = Id(ann, champ);
        Offer("10");
        EXPECT_EQ("characterId=" + Read(Buy(bob, Advert(bob)))["characterId"].AsText(), pim);
        Restart();
    }
    // Two sales at 10 each, with a restart behind each: none is lost and none is paid again.
    EXPECT_EQ(Money(ann), 20);
}

TEST_F(MarketCalls, AnOfferCanBeChangedAndEnded) {
    std::string id = "userMarketplaceListingId=" + Offer("10")[0]["userMarketplaceListingDto"]["id"].AsText();
    Json before = Advert(bob);
    // Whoever doesn't own the offer gets the same code as for one that is gone.
    EXPECT_EQ(ErrorCode(Post(bob, "updateNftListing", id + "&price=1")), "already_sold");
    EXPECT_EQ(ErrorCode(Post(ann, "updateNftListing", id + "&price=-1")), "invalid_price");
    EXPECT_EQ(Read(Post(ann, "updateNftListing", id + "&price=20"))["price"].AsInt(), 20);
    // The old advert still says 10.75, which no longer fits an offer of 20.
    EXPECT_EQ(ErrorCode(Buy(bob, before)), "PRICE_CHANGE");
    EXPECT_EQ(PriceOf(Item(ann, "Pim")), "20");
    // Ending an offer twice gives the same answer, so a phone may repeat the call when it has
    // missed the first one.
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Read(Post(ann, "delistNft", id))["state"], "DELISTED");
    EXPECT_TRUE(Advert(bob).IsNull());
    EXPECT_EQ(ErrorCode(Buy(bob, before)), "already_sold");
    EXPECT_FALSE(Item(ann, "Pim")["listed"].AsBool(true));
}

TEST_F(MarketCalls, WorkThatFailsLeavesTheOffersAsTheyWere) {
    std::string id = Offer("10")[0]["userMarketplaceListingDto"]["id"].AsText();
    server([&](Backend& backend) {
        Market& market = backend.Get<Market>();
        // Changes the price and hands the champ over before it throws. Both must be undone
        // together, which an advert that is still there at 10.75 proves.
        auto fail = [&] {
            market.SetAmount(*market.sales.Find(id), 20);
            market.HandOver(id, bob.id);
            throw std::runtime_error("no");
        };
        EXPECT_THROW(TheBooks().Do(fail), std::runtime_error);
    });
    EXPECT_EQ(PriceOf(Advert(bob)), "10.75");
}

TEST_F(MarketCalls, NobodySellsWhatMustStay) {
    for (const char* name : {"Dadiz", "Korva", "Fox Ears"})
        EXPECT_EQ(ErrorCode(Post(ann, "listNftV1", Id(ann, name), R"({"price": 1})")), "not_for_sale") << name;
    EXPECT_EQ(ErrorCode(Post(ann, "listNftV1", pim, R"({"price": 0})")), "invalid_price");
    Phone recruiter = Join(SampleAccount::Recruiter);
    EXPECT_EQ(ErrorCode(Post(recruiter, "listNftV1", Id(recruiter, "Caspian"), R"({"price": 1})")), "not_for_sale");
    Offer("60");
    // Bob has 50, so the price alone stops him.
    EXPECT_EQ(ErrorCode(Buy(bob, Advert(bob))), "insufficient_balance");
}

TEST_F(MarketCalls, WithoutTradersThereIsOnlyWhatPlayersOffer) {
    EXPECT_EQ(CountChamps(), 0);
    Offer("10");
    Wait(60);
    EXPECT_EQ(Money(ann), 0);
    EXPECT_EQ(CountChamps(), 1);
}

TEST_F(MarketCalls, WhatTradersHaveLeftCanBeBought) {
    // The traders are there only until their offers exist. Without them nothing comes or goes
    // after the restart, so the one that Bob buys is the only one missing from Traders::Champs.
    Rules().hasTraders = true;
    Json advert = Get(bob, "listings?characterType=NFT&ps=1&startId=0&sortBy=price&sortOrder=Asc")[0];
    Rules().hasTraders = false;
    Restart();
    Read(Buy(bob, advert));
    EXPECT_EQ(CountChamps(), Traders::Champs - 1);
}

TEST_F(MarketCalls, TheOffersAreFilteredSortedAndPaged) {
    Rules().hasTraders = true;
    Offer("10");
    auto count = [&](const std::string& query) { return Get(bob, "listings?" + query).Items().size(); };
    EXPECT_EQ(count("characterType=NFT&ps=100&startId=0"), Traders::Champs + 1);
    EXPECT_EQ(count("characterType=NFT&ps=10&startId=4"), 1);
    EXPECT_EQ(count("characterType=MINT_PASS&ps=100&startId=0"), Traders::Passes);
    EXPECT_EQ(count("ps=10&startId=40"), 1);
    // An empty list of grades lets nothing through, unlike a query that leaves the filter out.
    EXPECT_EQ(count("ps=10&startId=0&grade="), 0);

    const std::string all = "ps=100&startId=0&";
    // The limits apply to the price with fees: 10.75 lies between 10 and 11, and maxPrice=10 below
    // hides the offer although Ann asks for just 10.
    EXPECT_FALSE(Advert(bob, all + "style=Baseliner,Server&rarity=Common&grade=0,1&minPrice=10&maxPrice=11").IsNull());
    for (const char* filter :
         {"style=Server", "rarity=Epic", "grade=1", "minPrice=11", "maxPrice=10", "userId=trader-1"})
        EXPECT_TRUE(Advert(bob, all + filter).IsNull()) << filter;
    EXPECT_TRUE(Advert(ann, all + "userId=others").IsNull());
    EXPECT_EQ(Get(ann, "listings?" + all + "userId=" + ann.id).Items().size(), 1);

    // The first query names no order and must come by rising price nevertheless.
    for (auto [query, isRising] : {std::pair("characterType=NFT", true),
                                   {"sortBy=price&sortOrder=Asc", true},
                                   {"sortBy=price&sortOrder=Desc", false}}) {
        // Kept as decimals, since as text "9" would come behind "10".
        std::vector<Decimal> prices;
        for (const Json& item : Get(bob, "listings?" + all + query).Items())
            prices.push_back(Decimal::Parse(PriceOf(item)));
        // Turned round, a falling list passes the same check as a rising one, and equal prices may
        // stand side by side.
        if (!isRising) std::ranges::reverse(prices);
        EXPECT_TRUE(std::ranges::is_sorted(prices)) << query;
    }
}

TEST_F(MarketCalls, SimulatedBuyersTakeAFairOfferWithinAMinute) {
    Rules().hasTraders = true;
    Offer("1000");
    Wait(60);
    // Nobody takes it at 1000, and the offer stays. Only the price changes before the next minute,
    // so it is the price that the buyers went by.
    EXPECT_EQ(Money(ann), 0);
    std::string id = Item(ann, "Pim")["userMarketplaceListingDto"]["id"].AsText();
    Read(Post(ann, "updateNftListing", "userMarketplaceListingId=" + id + "&price=12"));
    Wait(60);
    EXPECT_EQ(Money(ann), 12);
    EXPECT_THAT(Pushed(ann), Contains("CHARACTER_SOLD"));
    EXPECT_FALSE(Advert(bob).IsNull()); // its buyer offers it again
}

TEST_F(MarketCalls, SimulatedBuyersPayNoMoreThanASimulatedSellerGot) {
    Rules().hasTraders = true;
    // The cheapest one, so that Bob's 50 will do.
    Json advert = Get(bob, "listings?characterType=NFT&ps=1&startId=0&sortBy=price&sortOrder=Asc")[0];
    std::string price = PriceOf(advert), id = "characterId=" + Read(Buy(bob, advert))["characterId"].AsText();
    Decimal left = Money(bob);
    // Bob asks for what he has just paid, fees included. If a simulated buyer took it, his balance
    // would rise above `left`.
    Read(Post(bob, "listNftV1", id, R"({"price": )" + price + "}"));
    Wait(60);
    EXPECT_EQ(Money(bob), left);
}

TEST_F(MarketCalls, OffersComeAndGoAndGetDearer) {
    Rules().hasTraders = true;
    auto offers = [&] {
        std::map<std::string, std::string> prices;
        for (const Json& item : Get(bob, "listings?characterType=NFT&ps=100&startId=0").Items())
            prices[item["userMarketplaceListingDto"]["id"].AsText()] = PriceOf(item);
        return prices;
    };
    auto before = offers();
    // Time enough for twelve changes, in which some offers must have gone and some have got
    // dearer, while their number stays the same.
    Wait(int(Traders::SecondsBetweenChanges) * 12);
    auto after = offers();
    EXPECT_EQ(after.size(), Traders::Champs);
    // Whole numbers only: a price of 10.75 would come back as 10 and differ.
    for (const auto& [id, price] : after) EXPECT_EQ(price, ToText(Decimal::Parse(price).ToInt()));
    EXPECT_TRUE(std::ranges::any_of(before, [&](const auto& one) { return !after.contains(one.first); }));
    EXPECT_TRUE(std::ranges::any_of(before, [&](const auto& one) {
        // Must be asked first, since the brackets behind it would add an empty entry for an offer
        // that has gone.
        return after.contains(one.first) && Decimal::Parse(after[one.first]) > Decimal::Parse(one.second);
    }));
}

}
}
