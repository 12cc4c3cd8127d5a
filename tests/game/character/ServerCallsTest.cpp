/*
 * Checks the calls that the champ and gear use cases make to the server, and who is told of the
 * answers. One table compares the addresses that calls produce; the other tests set an answer in
 * the fake web client, make a call and step the app so that the answer is handled. What callbacks
 * and events report is gathered in a list of texts, which shows their order as well as their
 * content.
 */
#include "game/api/QueryUtil.h"
#include "game/character/MarketplaceRecords.h"
#include "game/character/ScrapResponseModel.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/utilities/Reporter.h"
#include "tests/game/character/ChampTest.h"

namespace {

CharactersModelInfoUseCase& Calls() { return *CharactersModelInfoUseCase::Instance(); }

}

TEST_F(ChampTest, CallsCarryTheirArgumentsInTheQuery) {
    std::optional<int> variant;
    // Asked for at the time of a call, so each case can set its own number first. The subscription
    // has to live until the loop is done.
    Subscription test = EconomyTest::Variant->Add([&] { return variant; });
    auto& gear = *gear::GearModelInfoUseCase::Instance();
    // Ends before the value of the version, which is why the addresses are compared by their
    // beginning.
    std::string common = "platform=Android&appVersion=";
    // A case without a number is called with no variant, and then the common arguments follow
    // directly, so that platform appears twice. The calls differ on negative numbers: a level
    // update sends abTestVariantNo=-1, while unlocking a slot sends 0 but leaves -1 out.
    struct {
        std::function<void()> call;
        std::string expected;
        std::optional<int> variant = {};
    } cases[] = {
        {[] { Calls().FetchCharacterWithMetadata(nullptr); }, "GET fetchUserCharactersMetadata?appVersion="},
        {[] { Calls().CharacterLevelUpdate("7", "NFT", nullptr); },
         "POST characterLevelUpdate?characterId=7&characterType=NFT&platform=Android&" + common},
        {[] { Calls().CharacterLevelUpdate("7", "NFT", nullptr); },
         "POST characterLevelUpdate?characterId=7&characterType=NFT&platform=Android&abTestVariantNo=-1&", -1},
        {[] { Calls().ScrapNFT("7", "NFT", nullptr); },
         "POST scrap?characterId=7&platform=Android&characterType=NFT&abTestVariantNo=2&", 2},
        {[] { Calls().UnlockGearSlot("7", "NFT", "Feet", nullptr); },
         "POST unlockGearSlot?characterId=7&platform=Android&characterType=NFT&gearSubType=Feet&abTestVariantNo=0&", 0},
        {[] { Calls().UnlockGearSlot("7", "NFT", "Feet", nullptr); },
         "POST unlockGearSlot?characterId=7&platform=Android&characterType=NFT&gearSubType=Feet&" + common, -1},
        {[] { Calls().UpdateListingOnMarketplace(9, Decimal::Parse("2.50"), "", nullptr); },
         "POST updateNftListing?userMarketplaceListingId=9&price=2.50&currency=QEL&platform=Android&"},
        {[] { Calls().DeListNFTOnMarketplace("9", nullptr); },
         "POST delistNft?userMarketplaceListingId=9&platform=Android&"},
        {[] { Calls().FetchMarketplaceData(nullptr, 2, "MINT_PASS", 10); },
         "GET listings?ps=10&startId=2&characterType=MINT_PASS&"},
        {[] { Calls().BuyNFT("9", "5", "QEL"); },
         "POST buyNftInVM?userMarketplaceListingId=9&platform=Android&buyerListingPrice=5&currency=QEL&"},
        {[] { Calls().FetchMarketplaceTransactionHistory(nullptr, nullptr); }, "GET transactions?" + common},
        {[] { Calls().FetchSoldNFTsDuringLastSession(nullptr, nullptr); }, "GET soldCharacters?" + common},
        {[&] { gear.UpgradeGear("5", 0, nullptr); }, "POST gears/upgrade?gearId=5&platform=Android&abTestVariantNo=3&",
         3},
        {[&] { gear.EquipGearOnCharacter("7", "NFT", "5", "1", nullptr); },
         "POST equip?characterId=7&characterType=NFT&gearId=5&gearSlotId=1&platform=Android&"},
        {[&] { gear.UnEquipGearFromCharacter("7", "NFT", "5", "1", nullptr); },
         "POST unEquip?characterId=7&characterType=NFT&gearId=5&gearSlotId=1&platform=Android&"},
    };
    for (const auto& [call, expected, number] : cases) {
        variant = number;
        call();
        EXPECT_THAT(LastCall(), testing::StartsWith(expected));
        EXPECT_EQ(app.web.requests.back().body, "");
    }
    // Listing stands apart from the table because its price and currency travel as JSON in the
    // body, and the query has just the champ and the blockchain.
    Calls().ListNFTOnMarketplace("7", "NFT", Decimal(5), "LOCAL", nullptr);
    EXPECT_THAT(LastCall(), testing::StartsWith("POST listNftV1?characterId=7&characterType=NFT&platform=Android&"
                                                "blockchain=LOCAL&"));
    EXPECT_EQ(app.web.requests.back().body, R"({"currency":"QEL","price":5})");
}

// A lost answer leaves open whether the server did the upgrade, so a repeat has to carry the same
// request id to be recognised as the same one.
TEST_F(ChampTest, AnUpgradeWhoseAnswerIsLostIsRepeatedUnderItsId) {
    Own({"cap GEAR"});
    auto idOfUpgrade = [&](int shownGrade, int status) {
        app.web.On("POST", "*gears/upgrade*",
                   {.status = status, .body = MakeItem("cap GEAR").Set("grade", 1).ToString()});
        gear::GearModelInfoUseCase::Instance()->UpgradeGear("cap", shownGrade, nullptr);
        // The address is noted before the step, since handling the answer could cause further
        // requests.
        std::string url = app.web.requests.back().url;
        app.Step(0.1);
        return api::QueryUtil::GetProperties(url).Get("requestId");
    };
    auto first = idOfUpgrade(0, 0);
    EXPECT_EQ(idOfUpgrade(0, 502), first);
    // This request still repeats the lost one, so it has the old id although it succeeds. The next
    // starts from grade 1 and is a new upgrade with a new id.
    EXPECT_EQ(idOfUpgrade(0, 200), first);
    EXPECT_NE(idOfUpgrade(1, 200), first);
}

TEST_F(ChampTest, PurchasesAreToldByEvents) {
    Own({"rex DEFAULT"});
    std::vector<std::string> heard;
    // Declared after heard, so the listeners are gone before the list they write to.
    Subscription listening[] = {
        CharactersModelInfoUseCase::NftPurchasedEvent->Add(
            [&](const Item& item) { heard.push_back("bought " + item->characterId); }),
        CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Add([&] { heard.push_back("off the market"); }),
        CharactersModelInfoUseCase::NftPurchasedResponseEvent->Add(
            [&](int64_t code, const std::shared_ptr<ResponseData>& said, const std::string& type) {
                heard.push_back(fmt::format("{} {} {}", code, said ? said->errorCode : "", type));
            }),
        core::Reporter::OnAutoLogs->Add([&](const std::string& reason) { heard.push_back(reason); }),
    };
    // This list never names ann, so she can reach the collection only through the answer to the
    // purchase.
    app.web.On("GET", "*fetchUserCharactersMetadata*",
               {.status = 200, .body = Json().Add(MakeItem("rex DEFAULT")).ToString()});
    auto buy = [&](int status, std::string answer) {
        // Cleared first, so that the result holds what this one purchase caused.
        heard.clear();
        app.web.On("POST", "*buyNftInVM*", {.status = status, .body = std::move(answer)});
        Calls().BuyNFT("9", "5", "QEL");
        app.Step(0.1);
        return Join(heard, ", ");
    };
    // The texts read as code, error code and type. A failure has no type, which leaves the space
    // before the comma, and it also sends the automatic report.
    EXPECT_EQ(buy(409, R"({"errorCode": "SOLD"})"), "409 SOLD , _BuyNFTFailed");
    // A body that isn't JSON gives no error code, but the failure is announced all the same.
    EXPECT_EQ(buy(502, "<html>"), "502  , _BuyNFTFailed");
    EXPECT_EQ(Ids(Store().Revealed()), "rex");
    // The order counts: the purchase is told first, then that the offer is gone, and the response
    // comes last.
    EXPECT_EQ(buy(200, MakeItem("ann NFT").ToString()), "bought ann, off the market, 200  NFT");
    EXPECT_EQ(Ids(Store().Revealed()), "rex ann");
    Own({"rex DEFAULT", "ann NFT", "bea NFT"}); // the collection has her before the answer comes
    buy(200, MakeItem("bea NFT").ToString());
    // She was already there, so the purchase must not add her a second time.
    EXPECT_EQ(Ids(Store().Revealed()), "rex ann bea");
}

TEST_F(ChampTest, CallersHearOnceOrByTheirEvent) {
    Own({"rex DEFAULT", "ann NFT"});
    std::vector<std::string> heard;
    int unlocked = 0;
    Subscription listed = CharactersModelInfoUseCase::NftListedOnMarketplaceEvent->Add(
        [&](bool isNew) { heard.push_back(isNew ? "listed" : "new price"); });
    Subscription counting = CharactersModelInfoUseCase::OnGearSlotUnlocked->Add([&] { ++unlocked; });
    auto code = [&](int64_t status) { heard.push_back(std::to_string(status)); };
    // Sets one answer for any method and address, makes the call and returns what was heard during
    // it, in order.
    auto answer = [&](int status, std::string body, auto call) {
        heard.clear();
        app.web.On("", "*", {.status = status, .body = std::move(body)});
        call();
        app.Step(0.1);
        return Join(heard, " ");
    };

    auto offer = [&] { Calls().ListNFTOnMarketplace("ann", "NFT", Decimal(5), "", code); };
    // A new listing is told both by the event and to the caller; a failed one only to the caller.
    EXPECT_EQ(answer(200, Json().Add(MakeItem("ann NFT")).ToString(), offer), "listed 200");
    EXPECT_TRUE(Store().FindRevealed("ann")->listed);
    EXPECT_EQ(answer(500, "", offer), "500");

    auto reprice = [&] { Calls().UpdateListingOnMarketplace(9, Decimal(5), "", code); };
    // A changed price is told by the event alone when it succeeds, and the caller hears just the
    // code of a failure.
    EXPECT_EQ(answer(200, "{}", reprice), "new price");
    EXPECT_EQ(answer(404, "", reprice), "404");

    auto unlock = [&] {
        Calls().UnlockGearSlot("ann", "NFT", "Feet", [&](const auto& response) { code(response.responseCode); });
    };
    // Only 200 counts as unlocked. The caller hears of 201 as well, but the event stays silent.
    EXPECT_EQ(answer(201, "{}", unlock), "201");
    EXPECT_EQ(unlocked, 0);
    EXPECT_EQ(answer(200, "{}", unlock), "200");
    EXPECT_EQ(unlocked, 1);

    auto sold = [&] {
        Calls().FetchSoldNFTsDuringLastSession([&](const Items& items) { heard.push_back(Ids(items)); }, code);
    };
    // The caller gets either the items or the code, never both.
    EXPECT_EQ(answer(200, Json().Add(MakeItem("zoe NFT")).ToString(), sold), "zoe");
    // The empty list in the body is valid, yet the status decides, so it isn't passed on as
    // "nothing sold".
    EXPECT_EQ(answer(503, "[]", sold), "503");

    auto scrap = [&] {
        Calls().ScrapNFT("ann", "NFT", [&](const auto& left) {
            heard.push_back(left ? fmt::format("{} rewards", left->rewards.size()) : "nothing");
        });
    };
    EXPECT_EQ(answer(200, R"({"rewards": [{"rewardType": "Coin", "Amount": 5}]})", scrap), "1 rewards");
    // On a failure the caller is still called, but with null instead of rewards, and has to check
    // for that.
    EXPECT_EQ(answer(500, "{}", scrap), "nothing");
}
