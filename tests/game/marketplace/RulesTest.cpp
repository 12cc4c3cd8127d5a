/*
 * Tests the rules of the marketplace that need little or no screen: how prices and fees are worked
 * out, what a purchase shows while it runs, how listings are paged, and what goes to the server
 * and to analytics. Most of them are tables of input and expected text. The paging tests instead
 * record each request with its callback and answer by hand, so answers can come late, twice over
 * or broken.
 */
#include "engine/data/Json.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widgets.h"
#include "game/api/NetworkResponse.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/model/References.h"
#include "game/inventory/filter/FilterStore.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/SaleFees.h"
#include "game/marketplace/bi/MarketplaceBuyFlowBi.h"
#include "game/marketplace/bi/MarketplaceDeListingBi.h"
#include "game/marketplace/bi/MarketplaceListingBi.h"
#include "game/marketplace/buy/FilterViewModelUseCase.h"
#include "game/marketplace/buy/ListingPages.h"
#include "game/marketplace/buy/PurchaseState.h"
#include "tests/game/character/ChampTest.h"

using namespace marketplace;

TEST(Prices, AreReadAsTheyStand) {
    struct {
        const char *price, *text, *grouped;
    } cases[] = {
        {"1500", "1,500", "1,500"},
        {"1500.00", "1,500", "1,500"},
        {"12.50", "12.50", "12.50"},
        {"1234567.5", "1234567.5", "1,234,567.5"},
        {"0.5", "0.5", "0.5"},
        {"12.00001", "12.00001", "12.00001"},
        {"79228162514264337593543950335", "79,228,162,514,264,337,593,543,950,335",
         "79,228,162,514,264,337,593,543,950,335"},
    };
    // PriceText groups whole amounts only, so 1234567.5 stays as it is, while GroupedPriceText
    // groups both kinds. Zeros after the point go, as in "1500.00". The 29 digits would lose their
    // end if the amount passed through a double.
    for (const auto& [price, text, grouped] : cases) {
        EXPECT_EQ(PriceText(Decimal::Parse(price)), text);
        EXPECT_EQ(GroupedPriceText(Decimal::Parse(price)), grouped);
    }
}

TEST(SaleFees, StandOnTopOfWhatTheSellerGets) {
    CharacterModelInfoData champ;
    champ.marketplaceFeePercentage = Decimal::Parse("2.5");
    // The creator's fee is still unset, and with one of the two missing no fee is added at all.
    EXPECT_EQ(SaleFees::Of(champ).BuyerPays(100).ToString(), "100");
    champ.creatorFeePercentage = 10;
    SaleFees fees = SaleFees::Of(champ);
    // 2.5% and 10% make 12.5%, so 100 becomes 100 * 1.125. The text keeps the three decimals of
    // the factor, hence "112.500". SellerGets goes the other way: 112.5 / 1.125 is 100.
    EXPECT_EQ(fees.BuyerPays(100).ToString(), "112.500");
    EXPECT_EQ(fees.BuyerPays(Decimal::Parse("100.5")).ToString(), "113.0625");
    EXPECT_EQ(fees.SellerGets(Decimal::Parse("112.5")), Decimal(100));
}

TEST(PurchaseState, ShowsNoResultTooSoonAndLetsThePlayerGoInTime) {
    using enum MarketplacePurchaseState;
    struct {
        float elapsed;
        std::optional<int64_t> status;
        MarketplacePurchaseState expected;
    } cases[] = {
        {0, {}, StartProcessing}, {9.9f, {}, StartProcessing}, {10, {}, StillProcessing}, {1.9f, 200, StartProcessing},
        {2, 200, Success},        {2, 204, Success},           {1, 409, StartProcessing}, {2, 409, Failed},
        {3, 0, Failed},           {15, 200, Success},          {15, 500, Failed},
    };
    // Without an answer the state changes at 10 seconds. An answer counts from 2 seconds on, so
    // 200 at 1.9 still shows processing, and a late one at 15 still decides. Status 0 is an answer
    // and fails, unlike an empty status, which the message prints as -1.
    for (const auto& [elapsed, status, expected] : cases)
        EXPECT_EQ(PurchaseState(elapsed, status), expected) << elapsed << " " << status.value_or(-1);
}

/// A view in which three listings fit, over a scripted server.
class ListingPagesTest : public ChampTest {
protected:
    ListingPagesTest() {
        // The view is 300 high and each listing makes the content 100 higher, so the fourth
        // listing is the first that overflows it.
        scroll = MakeScrollView("List", MakeCanvas("Market")->Owner(), {100, 300});
        pages = scroll->Owner().Add<ListingPages>([&](ListingPages& made) {
            made.scrollRect = scroll;
            made.request = [&](int page, ListingPages::Answer onAnswer) {
                asked.push_back(page);
                answers.push_back(std::move(onAnswer));
            };
        });
        // The listeners are added before Begin, which sends the request for page 0, so each test
        // starts with one request open.
        onLoaded = pages->OnLoaded.Add([&](const Items& listings) {
            // Adds up over restarts too, since Begin doesn't reset it.
            shown += static_cast<int>(listings.size());
            scroll->content->sizeDelta = {100, 100.0f * shown};
        });
        onFailed = pages->OnFailed.Add([&] { ++failures; });
        pages->Begin();
    }

    /// With listings not seen before, or from the given one on. The last request, unless another one is named.
    void Answer(int listings, int request = -1, std::optional<int> first = {}) {
        Json list = Json::Array();
        // Numbering goes on from here, so a lower number repeats listings that were sent before.
        if (first) offered = *first;
        for (int i = 0; i < listings; ++i) list.Add(MakeItem(Fill("champ{0} NFT", offered++)));
        Answer({true, 200, list.ToString()}, request);
    }
    void Answer(const api::NetworkResponse& response, int request = -1) {
        // The number is the place among the requests made, not the page: after a second Begin,
        // request 1 asks for page 0 again.
        answers[request < 0 ? answers.size() - 1 : request](response);
        app.Run(0.1);
    }
    void ScrollToTheEnd() {
        scroll->SetVerticalPosition(0);
        app.Run(0.1);
    }

    Ref<ScrollView> scroll;
    Ref<ListingPages> pages;
    Subscription onLoaded, onFailed;
    std::vector<int> asked;
    std::vector<ListingPages::Answer> answers;
    int offered = 0, shown = 0, failures = 0;
};

TEST_F(ListingPagesTest, TheNextPageComesWithTheEndOfTheList) {
    Answer(10);
    EXPECT_THAT(asked, testing::ElementsAre(0));
    ScrollToTheEnd();
    // Page 1 is still open, so reaching the end again asks for nothing.
    ScrollToTheEnd();
    EXPECT_THAT(asked, testing::ElementsAre(0, 1));
    Answer(3);
    ScrollToTheEnd();
    // An empty page ends the list, and scrolling on asks for no page 3.
    Answer(0);
    ScrollToTheEnd();
    EXPECT_THAT(asked, testing::ElementsAre(0, 1, 2));
    EXPECT_EQ(shown, 13);
}

TEST_F(ListingPagesTest, PagesThatDontFillTheViewAreFollowedByOthers) {
    Answer(1);
    Answer(1);
    // One listing and then two fill 100 and 200 of the 300, so each answer leads to the next
    // request without a scroll.
    EXPECT_THAT(asked, testing::ElementsAre(0, 1, 2));
}

TEST_F(ListingPagesTest, WhatMovedOnToTheNextPageIsShownOnce) {
    Answer(10);
    ScrollToTheEnd();
    // Sends numbers 8 to 17, of which 8 and 9 are known already: 10 + 8 = 18.
    Answer(10, 1, 8);
    EXPECT_EQ(shown, 18);
    ScrollToTheEnd();
    Answer(2, 2, 16);
    EXPECT_EQ(shown, 18);
    // Page 2 brought only known listings. Unlike an empty page it doesn't end the list, so page 3
    // is asked for.
    EXPECT_THAT(asked, testing::ElementsAre(0, 1, 2, 3));
    pages->Begin();
    Answer(10, -1, 0);
    // Begin forgets which listings were seen, so 0 to 9 count once more.
    EXPECT_EQ(shown, 28);
}

TEST_F(ListingPagesTest, AfterARestartOnlyNewAnswersCount) {
    pages->Begin();
    // Request 0 belongs to the run before the second Begin, and its late answer must not mix with
    // the new list.
    Answer(10, 0);
    EXPECT_EQ(shown, 0);
    Answer(2, 1);
    EXPECT_EQ(shown, 2);
    pages->Stop();
    // Two listings don't fill the view, so another request was open when Stop came; its answer is
    // dropped.
    Answer(2);
    EXPECT_EQ(shown, 2);
}

TEST_F(ListingPagesTest, AFailedPageIsToldOnceAndNotAskedForAgain) {
    Answer(10);
    ScrollToTheEnd();
    Answer({false, 500, ""});
    ScrollToTheEnd();
    EXPECT_THAT(asked, testing::ElementsAre(0, 1));
    pages->Begin();
    // A body that can't be read fails like a bad status, even with 200.
    Answer({true, 200, "<html>"});
    EXPECT_EQ(failures, 2);
}

TEST_F(ChampTest, TheServerFiltersTheMarket) {
    using namespace inventory;
    SceneObject::Make()->Add<References>();
    constexpr float Any = std::numeric_limits<float>::infinity();
    struct {
        FilterSet set;
        std::string expected;
    } cases[] = {
        {{.Grades = {}, .MinPriceRange = -1, .MaxPriceRange = Any}, "ps=10 startId=20 grade="},
        {{.PlayStyleFilter = {PlayStyleFilterType::Server, PlayStyleFilterType::Pusher},
          .Grades = {0, 2},
          .RarityFilter = {RarityFilterType::All},
          .AvailabilityFilter = {AvailabilityFilterType::Available},
          .MinPriceRange = 0,
          .MaxPriceRange = 2500,
          .SortTypes = {SortType::Newest, SortType::Oldest}},
         "ps=10 startId=20 style=Server,Pusher grade=0,2 minPrice=0 maxPrice=2500 userId=others sortBy=listedAt "
         "sortOrder=Asc"},
        {{.RarityFilter = {RarityFilterType::Epic},
          .AvailabilityFilter = {AvailabilityFilterType::Unavailable},
          .MinPriceRange = -1,
          .MaxPriceRange = 99999,
          .SortTypes = {SortType::HighToLowPrice}},
         "ps=10 startId=20 grade= rarity=Epic userId=42 sortBy=price sortOrder=Desc"},
    };
    // A minimum of -1 and a maximum of infinity or 99999 set no price limit, and the rarity All is
    // left out, but "grade=" is sent even when empty. Available means listings of others,
    // Unavailable those of player 42. Of two sort types the last one counts, here Oldest, which
    // gives Asc.
    for (const auto& [set, expected] : cases) {
        FilterStore::Keep(FilterScreenName::ChampMarketplace, set);
        std::vector<std::string> pairs;
        for (const auto& [key, value] : FilterViewModelUseCase::Instance()->GetQueries(10, 20))
            pairs.push_back(key + "=" + value.Str());
        EXPECT_EQ(Join(pairs, " "), expected);
    }
}

TEST_F(ChampTest, BuyersReportTheFeesInAPriceAndSellersThoseOnTopOfIt) {
    auto analytics = bi::FakeStrellBi::Use();
    Item champ = ReadItem("ann NFT"), pass = ReadItem("club MINT_PASS");
    champ->marketplaceFeePercentage = champ->creatorFeePercentage = 5;
    champ->marketplaceListingParamsList = {{.price = 110}};
    // The buyer's 110 holds both fees: 110 / 1.10 leaves 100, and 5% of that is 5 for each. The
    // seller's call below starts from 100 and comes to the same 5.
    MarketplaceBuyFlowBi().SendBuyBi("click", "buy", "", *champ, "Champs");
    EXPECT_THAT(analytics->Sent().back(),
                testing::AllOf(testing::StartsWith("marketplace_view "), testing::HasSubstr("float_field3=110"),
                               testing::HasSubstr("float_field4=5.000000"), testing::HasSubstr("float_field5=5.000000"),
                               testing::HasSubstr("str_field13=-1"), testing::Not(testing::HasSubstr("int_field0="))));
    MarketplaceListingBi().SendSellerListingBi("click", "list", *champ, "", "sell", true, 100);
    EXPECT_THAT(analytics->Sent().back(),
                testing::AllOf(testing::HasSubstr("float_field4=5.000000"), testing::HasSubstr("str_field15=active")));
    // The pass has neither price nor fees here, so its event must carry no float fields rather
    // than zeros.
    MarketplaceDeListingBi().EndSaleBi("", "click", "end_sale", *pass, "PASSES");
    EXPECT_THAT(analytics->Sent().back(),
                testing::AllOf(testing::StartsWith("inventory_view "), testing::HasSubstr("int_field0=-1"),
                               testing::Not(testing::HasSubstr("float_field"))));
}
