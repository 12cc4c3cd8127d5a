/*
 * Follows champs and gear through training, grades, slots, upgrades, scrapping and recruiting, and
 * checks what each costs or pays. The first tests work on bare data; those on Champs sign a player
 * in and send the calls that a phone would send. Where a state would take many matches to reach,
 * Edit changes the champ inside the backend instead. Several tests send one request twice, because
 * a repeated call must give the same answer without charging or paying again.
 */
#include <filesystem>
#include <fstream>

#include "game/backend/books/Books.h"
#include "game/backend/champs/ChampLevels.h"
#include "game/backend/champs/Prices.h"
#include "game/backend/champs/Training.h"
#include "tests/game/backend/ChampCalls.h"

using testing::Contains;

namespace backend {
namespace {

TEST(ChampLevels, TiersComeByThemselvesAndGradesAreBought) {
    // The highest level of each grade: grade 0 ends at level 1, grade 1 at level 3. A level takes
    // 100 points here.
    ChampLevels levels({{{"0", 1}, {"1", 3}}});
    Json champ;
    levels.SetLevel(champ.Set("xp", 0), 0);
    struct Step {
        int points, xp, level, grade, nextGradeChange;
        bool canBuy;
    };
    // The steps build on one champ: 90 points, then 110, then 610, which is cut to 200. That is
    // where level 2 would begin, and it belongs to the next grade, so he waits there until the
    // grade is bought.
    for (const Step& step : {Step{90, 90, 0, 0, 2, false}, {20, 110, 1, 0, 2, false}, {500, 200, 1, 0, 2, true}}) {
        levels.AddPoints(champ, step.points);
        EXPECT_EQ(std::tuple(champ["xp"].AsInt(), champ["level"].AsInt(), champ["grade"].AsInt(),
                             champ["nextGradeChangeLevel"].AsInt(), levels.CanBuyGrade(champ)),
                  std::tuple(step.xp, step.level, step.grade, step.nextGradeChange, step.canBuy));
    }
    // Level 2 lies in the last grade, so 1000 points stop at 400, the end of level 3. With no
    // grade to come, the next change is -1 and there is nothing to buy.
    levels.SetLevel(champ, 2);
    levels.AddPoints(champ, 1000);
    EXPECT_EQ(champ["level"].AsInt(), 3);
    EXPECT_EQ(champ["xp"].AsInt(), 400);
    EXPECT_EQ(champ["nextGradeChangeLevel"].AsInt(), -1);
    EXPECT_FALSE(levels.CanBuyGrade(champ));
}

TEST(ChampFees, AskOnlyForWhatPlayersCanEarn) {
    TestApp app;
    const Json table = Backend::ReadContent("CharacterRewardFeeData/ProdRewardConfig.json");
    // Coins and tickets count as earned from the start; other currencies must turn up in an entry
    // that isn't a fee.
    std::set<std::string> asked, earned{"COINS", "TICKETS"};
    for (const auto& [name, entry] : table["data"].Members())
        for (const Json& line : entry["itemList"].Items())
            if (const std::string currency = line["currencyType"].AsText(); !currency.empty())
                (entry["configType"] == "FEE" ? asked : earned).insert(currency);
    EXPECT_THAT(earned, testing::IsSupersetOf(asked));
}

struct Champs : ChampCalls {
    void Edit(const std::string& name, const std::function<void(Training&, Json& champ)>& edit) {
        // Item is itself a call to the backend, so the id is fetched before the edit begins.
        std::string id = Item(ann, name)["characterId"].AsText();
        server([&](Backend& backend) {
            TheBooks().Do([&] { edit(backend.Get<Training>(), backend.Get<Collections>().Get(ann.id, id)); });
        });
    }
    void Train(const std::string& name, int points) {
        // Goes through Training with the player's id, so he is told of the new points as he would
        // be after a match.
        Edit(name, [&](Training& training, Json& champ) { training.AddPoints(ann.id, champ, points); });
    }
    void SetLevel(const std::string& name, int level) {
        // Sets the level on the champ's data alone; the player's id isn't passed on.
        Edit(name, [&](Training& training, Json& champ) { training.Levels().SetLevel(champ, level); });
    }

    Phone ann = Join(Ann);
};

TEST_F(Champs, TheDefaultChampRisesToHisSecondGradeOnceForOneFee) {
    std::string dadiz = Id(ann, "Dadiz") + "&characterType=DEFAULT";
    EXPECT_EQ(ErrorCode(Post(ann, "characterLevelUpdate", dadiz)), "not_ready");
    Train("Dadiz", 50);
    EXPECT_THAT(Pushed(ann), Contains("CHARACTER_XP_UPDATE"));
    int coins = Coins(ann);
    // The second call finds the grade already bought and gives the same answer, so the coins are
    // down by 250 after both rounds, not by 500.
    for (int times = 0; times < 2; ++times) {
        Json raised = Read(Post(ann, "characterLevelUpdate", dadiz));
        EXPECT_EQ(
            std::tuple(raised["level"].AsInt(), raised["grade"].AsInt(), raised["currentGradeStartLevel"].AsInt()),
            std::tuple(5, 1, 5));
        EXPECT_EQ(Coins(ann), coins - 250);
    }
    // Further tiers are free, and bring something.
    Train("Dadiz", 200);
    EXPECT_THAT(Pushed(ann), Contains("CHARACTER_AUTO_UPDATE"));
    EXPECT_EQ(ann.last["CHARACTER_AUTO_UPDATE"]["level"].AsInt(), 7);
    EXPECT_GT(Coins(ann), coins - 250);
}

TEST_F(Champs, WhoIsForSaleGetsNoNewGrade) {
    Pay(ann, R"([{"rewardType": "NFT", "nftType": "NFT", "templateName": "Pim", "amount": 1}])");
    // Plenty of points, so that the refusal below comes from the listing and not from a champ who
    // isn't ready.
    Train("Pim", 1000);
    std::string pim = Id(ann, "Pim") + "&characterType=NFT";
    Read(Post(ann, "listNftV1", pim, R"({"currency": "QEL", "price": 10})"));
    EXPECT_EQ(ErrorCode(Post(ann, "characterLevelUpdate", pim)), "item_listed");
}

TEST_F(Champs, ASlotOpensForItsFeeAndTakesOnePieceAtATime) {
    std::string dadiz = Id(ann, "Dadiz");
    // Gear has a characterId like champs do, and that is what goes into gearId.
    auto gear = [&](const std::string& name) { return dadiz + "&gearId=" + Item(ann, name)["characterId"].AsText(); };
    auto worn = [&](const std::string& champ, int slot) {
        return std::ssize(Item(ann, champ)["gearSlots"][slot]["gears"].Items());
    };
    EXPECT_EQ(ErrorCode(Post(ann, "equip", gear("Sunday Shoes"))), "slot_locked");
    int coins = Coins(ann);
    // Asking again for an open slot succeeds and costs nothing: 100 coins are gone after two
    // calls. Feet is the slot at index 2.
    for (int times = 0; times < 2; ++times)
        EXPECT_TRUE(
            Read(Post(ann, "unlockGearSlot", dadiz + "&gearSubType=Feet"))["gearSlots"][2]["slotUnlock"].AsBool());
    EXPECT_EQ(Coins(ann), coins - 100);

    Json changed = Read(Post(ann, "equip", gear("Sunday Shoes")));
    // The answer lists what changed, the champ first and then the piece, which now names him as
    // its parent.
    EXPECT_EQ(changed.Items().size(), 2);
    EXPECT_EQ(changed[1]["gearParentId"], changed[0]["id"]);
    // Korva's boots come off her, and his shoes off him.
    EXPECT_EQ(Read(Post(ann, "equip", gear("Night Owl Boots"))).Items().size(), 4);
    // A parent of 0 means that nobody wears the piece. The four changed items were both champs and
    // both pairs.
    EXPECT_EQ(Item(ann, "Sunday Shoes")["gearParentId"].AsInt(), 0);
    EXPECT_EQ(worn("Dadiz", 2), 1);
    EXPECT_EQ(worn("Korva", 2), 0);
    Read(Post(ann, "unEquip", gear("Night Owl Boots")));
    EXPECT_EQ(worn("Dadiz", 2), 0);
}

TEST_F(Champs, GearIsUpgradedToItsHighestGradeAndNoFurther) {
    Pay(ann, R"([{"rewardType": "VirtualCurrency", "currencyType": "COINS", "amount": 900}])");
    std::string ears = "gearId=" + Item(ann, "Fox Ears")["characterId"].AsText();
    int coins = Coins(ann);
    // The repeated "a" gives grade 1 again for free, and "b" buys grade 2. The first upgrade costs
    // 300, which leaves 600 of the 900 for the second.
    for (auto [request, grade] : {std::pair("&requestId=a", 1), {"&requestId=a", 1}, {"&requestId=b", 2}})
        EXPECT_EQ(Read(Post(ann, "gears/upgrade", ears + request))["grade"].AsInt(), grade);
    EXPECT_EQ(Coins(ann), coins - 900);
    // These three show the order of the checks: an unknown item is refused even without a
    // requestId, and a missing requestId is refused even at the highest grade.
    EXPECT_EQ(ErrorCode(Post(ann, "gears/upgrade", ears + "&requestId=c")), "highest_grade");
    EXPECT_EQ(ErrorCode(Post(ann, "gears/upgrade", ears)), "invalid_request");
    EXPECT_EQ(ErrorCode(Post(ann, "gears/upgrade", "gearId=gear-1")), "unknown_item");
}

TEST_F(Champs, ADearerFeeHoldsOnceEveryPhoneShowsIt) {
    constexpr const char* Table = "CharacterRewardFeeData/ProdRewardConfig.json";
    TestFolder folder;
    const std::string content = folder.path + "/content";
    std::filesystem::copy("content", content, std::filesystem::copy_options::recursive);
    // Both are read while the first server still runs; the later backend is asked about this same
    // piece.
    Json ears = Item(ann, "Fox Ears"), table = Backend::ReadContent(Table);
    for (auto& [name, entry] : table.EditMembers()["data"].EditMembers())
        for (Json& line : entry.EditMembers()["itemList"].EditItems()) line.Set("Amount", 7000);
    // The stream is a temporary, so the file is written out and closed before the next backend
    // reads it.
    std::ofstream(content + "/" + Table) << table.ToString();
    // The next backend opens the same folder, whose books can't be open twice.
    server.Kill();
    LocalBackend next(server.Folder(), {.keyFolder = "build/test-keys"}, content);
    auto fee = [&] {
        // Lets the backend take notice of the clock before it is asked for the price.
        next.Step(0);
        return next([&](Backend& backend) { return backend.Get<Prices>().GearUpgrade(ears)->at(0).amount; });
    };
    // Phones may still show the old table, so the old fee stands after the start. A day and an
    // hour later the dearer one holds.
    EXPECT_EQ(fee(), 300);
    next.GetApp().clock.utc += std::chrono::hours(25);
    EXPECT_EQ(fee(), 7000);
}

TEST_F(Champs, ScrappingPaysWhatWasPromisedAndLeavesTheGear) {
    Pay(ann, R"([{"rewardType": "NFT", "nftType": "NFT", "templateName": "Juno", "amount": 1}])");
    std::string juno = Id(ann, "Juno");
    SetLevel("Juno", 4); // from the next one on he is worth more
    Read(Post(ann, "equip", juno + "&gearId=" + Item(ann, "Fox Racket")["characterId"].AsText()));
    // The same level, play style and rarity as Juno's, so the scrapping must pay exactly these
    // rewards.
    Json promised = Read(Post(ann, "getFeeRewardConfig", "", R"({"configType": "REWARD", "eventType": "CHAMP_SCRAP",
        "configKeyMap": {"LEVEL": "4", "PLAY_STYLE": "Pusher", "RARITY": "COMMON"}})"));
    int coins = Coins(ann), items = CountItems(ann);
    // The second call comes when the champ is already gone. It must repeat the first answer, and
    // the totals below allow for one payment and one lost item.
    for (int times = 0; times < 2; ++times) {
        Json answer = Read(Post(ann, "scrap", juno + "&characterType=NFT"));
        EXPECT_EQ(answer["rewards"], promised);
        // With -1 as the fallback, a missing field can't pass for a piece that nobody wears.
        EXPECT_EQ(answer["gears"][0]["gearParentId"].AsInt(-1), 0);
    }
    EXPECT_EQ(Coins(ann), coins + promised[0]["Amount"].AsInt());
    EXPECT_EQ(CountItems(ann), items - 1);

    for (const char* name : {"Dadiz", "Korva", "Sunday Visor"})
        EXPECT_EQ(ErrorCode(Post(ann, "scrap", Id(ann, name))), "not_scrappable") << name;
    // The racket outlived the champ who wore it, and now that it is free it can be scrapped by
    // itself.
    Read(Post(ann, "scrap", Id(ann, "Fox Racket")));
    EXPECT_TRUE(Item(ann, "Fox Racket").IsNull());
}

TEST_F(Champs, APassThatIsWonIsToldAtOnce) {
    Pay(ann, R"([{"rewardType": "NFT", "nftType": "MINT_PASS", "templateName": "clubhouse", "amount": 1}])");
    EXPECT_THAT(Pushed(ann), Contains("CREDIT_MINT_PASS"));
    // The message carries the new pass alone, not the player's whole collection.
    EXPECT_EQ(ann.last["CREDIT_MINT_PASS"]["userCharacterResponseDtoList"].Items().size(), 1u);
}

TEST_F(Champs, TheRichPlayerRecruitsUntilHisChampHasNoSlotLeft) {
    Phone rich = Join("+15550100097");
    std::string aurora = Id(rich, "Aurora");
    EXPECT_EQ(ErrorCode(Post(rich, "craft", Id(rich, "Korva") + "&requestId=a")), "cannot_recruit");
    int items = CountItems(rich), coins = Coins(rich);
    Json answer = Read(Post(rich, "craft", aurora + "&requestId=a"));
    // The same requestId brings back the first answer. Were it taken as a new request, it would
    // fail like "b" below, as the one slot is used.
    EXPECT_EQ(Read(Post(rich, "craft", aurora + "&requestId=a")), answer);
    EXPECT_EQ(answer["usedMintPassIds"].Items().size(), 1);
    EXPECT_TRUE(answer["currentNft"]["slots"][0]["isUsed"].AsBool());
    EXPECT_EQ(answer["craftedNft"]["userId"], rich.id);
    EXPECT_EQ(std::pair(CountItems(rich), Coins(rich)),
              std::pair(items, coins - 1000)); // one pass less, one champ more
    EXPECT_EQ(ErrorCode(Post(rich, "craft", aurora + "&requestId=b")), "no_recruit_slot");
}

TEST_F(Champs, NoTwoPlayersHaveChampsOfOneName) {
    Phone bob = Join(Bob);
    EXPECT_EQ(Item(ann, "Korva")["nft"]["display"]["name"], "Korva");
    // Ann joined first, so her champ keeps the plain name. Item still finds Bob's as "Korva",
    // because it looks at the name in the champ's config and not at the one under "nft".
    EXPECT_NE(Item(bob, "Korva")["nft"]["display"]["name"], "Korva");
    EXPECT_EQ(Item(bob, "Korva")["nft"]["nftIndex"].AsInt(), 2);
}

TEST_F(Champs, ASecretIsRevealedInTime) {
    Phone rich = Join("+15550100097");
    // Kept from the start, because the name under "nft" is the very thing that changes.
    std::string id = Item(rich, "Mystery")["characterId"].AsText();
    ASSERT_NE(id, "");
    auto secret = [&] {
        // Signs in anew each time, since days pass between the calls and a token may have run out.
        Json items = Read(Ask(SignIn("+15550100097"), "GET", "character/apps/{app}/users/{user}/fetchUserCharacters"));
        return *std::ranges::find(items.Items(), Json(id), [](const Json& item) { return item["characterId"]; });
    };
    // One minute short of two days, and then 61 seconds more, so the second look is one second
    // past the reveal.
    Pass(2 * 24 * 3600 - 60);
    EXPECT_EQ(secret()["nft"]["display"]["name"], "Mystery");
    Pass(61);
    EXPECT_NE(secret()["nft"]["display"]["name"], "Mystery");
    EXPECT_FALSE(secret()["currentattributes"].Items().empty());
}

}
}
