/*
 * Asks the store questions about a whole collection: what counts as an NFT, whether a recruit or
 * an upgrade is possible, and in which order champs are shown. A test fills the store with Own,
 * then changes the records it gets back. The store holds the same records, so each change shows in
 * its next answer. Where money matters, FixedFees must be in place before the question.
 */
#include "game/gear/GearNotificationHelper.h"
#include "tests/game/character/ChampTest.h"

namespace {

gameContent::RewardsList Passes(float amount) {
    return {.rewardType = gameContent::RewardType::NFT,
            .amount = amount,
            .CharacterType = gameContent::RewardCharacterType::MINT_PASS};
}

}

TEST_F(ChampTest, TheDefaultChampAloneIsNoNft) {
    // Both rounds share their expectations: !alone stands for true or 1 with ann present, and for
    // false or 0 with only the default champ. In the first round it is rex who has the Server
    // style, which must not count.
    for (bool alone : {true, false}) {
        if (alone)
            Own({"rex DEFAULT Server"});
        else
            Own({"rex DEFAULT", "ann NFT Server"});
        EXPECT_EQ(Store().UserNFTCount(), !alone);
        // Part of the name is enough: the full one is "Name of ann".
        EXPECT_EQ(Store().OwnNFT("of ann"), !alone);
        EXPECT_EQ(Store().OwnNFTByCategory("Champs"), !alone);
        EXPECT_FALSE(Store().OwnNFTByCategory("Default Champs"));
        EXPECT_EQ(Store().OwnsNFTWithTrait("Server"), !alone);
        EXPECT_EQ(Store().OwnsNFTWithTraitTypeAndValue("Style", "Server"), !alone);
        EXPECT_FALSE(Store().OwnsNFTWithTraitTypeAndValue("Mood", "Server"));
        // With ann present the index is 1 although rex was read first, so it isn't the position in
        // the server's list.
        EXPECT_EQ(Store().GetDefaultCharacterIndex(), !alone);
        EXPECT_FALSE(Store().HasNFT()); // of this game
    }
    Item ann = Store().FindRevealed("ann");
    // Until now ann had no appId and wasn't counted for this game. Generation 0 then makes her a
    // genesis champ.
    ann->appId = core::GameConfigManager::Instance->GetAppId();
    ann->nft->generation = 0;
    EXPECT_TRUE(Store().HasNFT());
    EXPECT_EQ(Store().CurrentGameGenesisNFTCount(), 1);
}

TEST_F(ChampTest, RecruitsNeedAPlaceMoneyAndPasses) {
    Own({"rex DEFAULT", "ann NFT", "p1 MINT_PASS", "p2 MINT_PASS", "p3 MINT_PASS"});
    auto fees = FixedFees::Use(0, 10);
    Item ann = Store().FindRevealed("ann");
    // Money and passes would do, but ann has no slots yet.
    EXPECT_FALSE(Store().IsNewRecruitAvailable(*ann, {Passes(1)}));
    ann->slots = {{1, true}, {2, false}};
    // A listed pass can't be spent, which leaves two of the three. That is why a cost of 2 passes
    // works below and 3 doesn't.
    Store().mintPassesInfo[0]->listed = true;
    // The costs must name passes, even 0 of them: an empty list and one with only money are both
    // refused. A price of 20 fails against the balance of 10.
    struct {
        gameContent::Costs costs;
        bool available;
    } cases[] = {{{}, false},          {{Passes(0)}, true},      {{Passes(2)}, true},
                 {{Passes(3)}, false}, {{{.amount = 5}}, false}, {{{.amount = 20}, Passes(0)}, false}};
    for (const auto& [costs, available] : cases) EXPECT_EQ(Store().IsNewRecruitAvailable(*ann, costs), available);

    // A required 7 is met at level 5 and missed at level 4. With -1 there is no further slot to
    // reach.
    for (auto [required, level, available] : {std::tuple(7, 5, true), {7, 4, false}, {-1, 5, false}}) {
        fees->nextSlot = required;
        ann->level = static_cast<uint32_t>(level);
        EXPECT_EQ(ann->IsNewRecruitAvailable(), available);
    }
}

TEST_F(ChampTest, ChampsUpgradeAtTheEndOfTheirGrade) {
    Own({"rex DEFAULT"});
    Item rex = Store().FindRevealed("rex");
    rex->maxGradeCount = 3;
    rex->currentGradeStartLevel = 5;
    rex->nextGradeChangeLevel = 10;
    rex->xp = rex->nextLevelXp = 100;
    // The grade runs from level 5 to 9, since 10 starts the next one. Level 9 with full XP is the
    // only place in it where rex can upgrade.
    rex->level = 9;
    EXPECT_FALSE(Store().AnyCharacterIsAvailableToUpgrade()); // an unknown fee can't be paid
    auto fees = FixedFees::Use(10, 10);
    EXPECT_TRUE(Store().AnyCharacterIsAvailableToUpgrade());
    // Each case breaks one condition and restores it, so a failure points to that condition alone.
    // The last one needs no undo because nothing follows it. A balance equal to the price of 10 is
    // enough, but 9 isn't.
    struct {
        const char* why;
        std::function<void()> change, undo;
    } cases[] = {
        {"too expensive", [&] { fees->balance = 9; }, [&] { fees->balance = 10; }},
        {"one level below", [&] { rex->level = 8; }, [&] { rex->level = 9; }},
        {"too little XP", [&] { rex->xp = 99; }, [&] { rex->xp = 100; }},
        {"at the very top", [&] { rex->grade = 2, rex->nextGradeChangeLevel = -1; }, [] {}},
    };
    for (const auto& [why, change, undo] : cases) {
        change();
        EXPECT_FALSE(Store().AnyCharacterIsAvailableToUpgrade()) << why;
        undo();
    }
}

TEST_F(ChampTest, OrdersChamps) {
    Own({"a NFT", "b NFT", "c NFT", "d NFT"});
    // A copy, so that position 0 stays a and position 3 stays d while the store sorts.
    Items champs = Store().Revealed();
    auto order = [&](std::array<int, 4> times) {
        for (size_t i = 0; i < 4; ++i) champs[i]->CreatedAt = times[i];
        return Ids(Store().SortCharacters());
    };
    EXPECT_EQ(order({3, 1, 2, 4}), "b c a d");
    // The oldest comes first. Equal times come out in reverse order of the collection: d, b, a
    // after c.
    EXPECT_EQ(order({1, 1, 0, 1}), "c d b a");

    for (auto [index, price] : {std::pair(0, 5), {2, 3}}) {
        champs[static_cast<size_t>(index)]->marketplaceListingParamsList = {{"QEL", Decimal(price)}};
        champs[static_cast<size_t>(index)]->SellerMarketplaceListingDto = std::make_shared<NftMarketplaceListingDto>();
    }
    EXPECT_EQ(Ids(CharacterModelInfo::SortCharactersByListedPrice(champs, true)), "c a b d");
    // Champs without a price stay at the end in both directions; only c at 3 and a at 5 change
    // places.
    EXPECT_EQ(Ids(CharacterModelInfo::SortCharactersByListedPrice(champs, false)), "a c b d");
}

TEST_F(ChampTest, SoldChampsLeadTheInventory) {
    Own({"rex DEFAULT", "ann NFT"});
    // The sold ann is skipped because she is owned again, and the cap because it is no champ. The
    // remaining sold ones come newest first, ahead of the owned.
    for (auto [name, time] : {std::pair("old NFT", 1), {"new NFT", 2}, {"ann NFT", 3}, {"cap GEAR", 4}}) {
        Store().SoldNftInfoDatasForInventory.push_back(ReadItem(name));
        Store().SoldNftInfoDatasForInventory.back()->CreatedAt = time;
    }
    EXPECT_EQ(Ids(Store().SortCharactersInInventory()), "new old ann rex");
    // Champs that the filter returns move ahead of the sold ones, and the owned champs it leaves
    // out follow after them.
    Subscription filter =
        CharacterModelInfo::FilterChamps->Add([](const Items& champs) { return std::optional(Items{champs.front()}); });
    EXPECT_EQ(Ids(Store().SortCharactersInInventory()), "ann new old rex");
}

TEST_F(ChampTest, KnowsTheHighestGradeOfTheGear) {
    auto& useCase = *gear::GearModelInfoUseCase::Instance();
    EXPECT_EQ(useCase.GetMaxGearGradeCount(), std::nullopt);
    Own({"cap GEAR", "hat GEAR"});
    Store().GearModelInfoDatas[0]->maxGradeCount = 3;
    Store().GearModelInfoDatas[1]->maxGradeCount = 5;
    EXPECT_EQ(useCase.GetMaxGearGradeCount(), 5);
}
