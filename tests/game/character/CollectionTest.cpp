/*
 * Follows the store through everything that changes a collection: fetches, matches, crafting,
 * trades and rewards. Answers come from a fake web client or are raised directly as events, and
 * the tests then compare the store's lists by id. Two rules run through them. A record keeps its
 * identity when newer data arrives, so references held elsewhere stay current, and an item is held
 * once however often it is reported. Fetches need app.Run or app.Step before their answer is
 * there.
 */
#include "game/authentication/UserService.h"
#include "game/character/CraftResponse.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/match/scene/RalvantoCharacterInfoFetchTask.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/TestPictures.h"

using common::Constant;
using core::ReaderWriter;
using gear::GearNotificationHelper;

TEST_F(ChampTest, ACollectionFallsIntoItsLists) {
    // Case matters differently for each kind: "nft" is still a champ, while "Gear" and "default"
    // reach neither the gear nor the revealed list. Bob's style "Secret..." marks him as
    // unrevealed. All seven remain in the full list.
    Own({"rex DEFAULT", "ann nft Server", "bob NFT Secret...", "cap GEAR", "hat Gear", "pass MINT_PASS",
         "old default"});
    EXPECT_EQ(Ids(Store().Revealed()), "rex ann");
    EXPECT_EQ(Ids(Store().UnRevealedCharacterModelInfos), "bob");
    EXPECT_EQ(Ids(Store().GearModelInfoDatas), "cap");
    EXPECT_EQ(Ids(Store().mintPassesInfo), "pass");
    EXPECT_EQ(Store().allCharacterModelInfo.size(), 7);
    EXPECT_EQ(authentication::UserService::RetrieveUser()->ownAppNFT, 1);
}

TEST_F(ChampTest, WithoutChampsEverythingCountsAsRevealed) {
    Own({"cap GEAR", "pass MINT_PASS"});
    EXPECT_EQ(Ids(Store().Revealed()), "cap pass");
    Store().HandleNewChampReceived({ReadItem("ann NFT")});
    EXPECT_EQ(Ids(Store().allCharacterModelInfo), "cap pass");
}

TEST_F(ChampTest, AnUnreadableCollectionChangesNothing) {
    Own({"rex DEFAULT"});
    app.Expect("rray");
    // Both texts must be refused before the old collection is cleared, so that rex is still there
    // afterwards.
    for (const char* text : {"", "{}"}) EXPECT_ANY_THROW(Store().HandleCharactersModelInfo(text));
    EXPECT_EQ(Ids(Store().Revealed()), "rex");
}

TEST_F(ChampTest, OneUnreadableItemHidesNoOther) {
    app.Expect("An item can't be read");
    Store().HandleCharactersModelInfo(
        Json().Add(MakeItem("ann NFT").Set("level", -1)).Add(MakeItem("rex DEFAULT")).ToString());
    EXPECT_EQ(Ids(Store().Revealed()), "rex");
}

TEST_F(ChampTest, TheFirstFetchFillsAStoreThatNobodyHasUsedYet) {
    app.web.On("GET", "*fetchUserCharactersMetadata*",
               {.status = 200, .body = Json().Add(MakeItem("rex DEFAULT")).ToString()});
    // Nothing in this test has called Store() yet, so the task must manage without an existing
    // instance. Asking for the store earlier would hide a failure here.
    StartPersistent(std::make_shared<match::RalvantoCharacterInfoFetchTask>()->Execute([](bool) {}));
    app.Run(0.1);
    EXPECT_EQ(Ids(Store().Revealed()), "rex");
}

TEST_F(ChampTest, AnotherFetchUpdatesTheRecordsThatOthersHold) {
    Store().HandleCharactersModelInfo(Json().Add(MakeItem("ann NFT").Set("listed", true)).ToString());
    Item ann = Store().FindRevealed("ann");
    // The server doesn't send this value, so a fetch has to leave it alone.
    ann->PreviousTier = 3;
    // This answer leaves out both listed and the metadata. The missing listed falls back to false,
    // but the missing metadata keeps its old content, so ann still has her name.
    Store().HandleCharactersModelInfo(R"([{"characterId": "ann", "characterType": "NFT", "xp": 70}])");
    // The same object, not an equal one: whoever holds ann sees the new values without asking
    // again.
    EXPECT_EQ(Store().FindRevealed("ann"), ann);
    EXPECT_EQ(std::tuple(ann->xp, ann->listed, ann->PreviousTier), std::tuple(70, false, 3));
    EXPECT_EQ(ann->GetCharacterDisplayName(false), "Name of ann");
}

TEST_F(ChampTest, AFetchDuringAMatchDoesNotBringBackWhatTheLastOneEarned) {
    auto fetch = [](int xp, int previous) {
        Store().HandleCharactersModelInfo(
            Json().Add(MakeItem("rex DEFAULT").Set("xp", xp).Set("previousXp", previous)).ToString());
    };
    fetch(70, 60);
    Item rex = Store().FindRevealed("rex");
    // Before the match the difference was 70 - 60 = 10. Setting both equal marks those points as
    // already shown.
    rex->previousXp = rex->xp; // a match begins
    // The server still reports the last match. As xp hasn't changed, its old previousXp must not
    // bring the 10 points back.
    fetch(70, 60);
    EXPECT_EQ(rex->xp - rex->previousXp, 0);
    // Now xp has grown, so the server's previousXp is taken and the difference is 74 - 70 = 4.
    fetch(74, 70);
    EXPECT_EQ(rex->xp - rex->previousXp, 4);
}

TEST_F(ChampTest, ACloneSharesNoMetadata) {
    Item ann = ReadItem("ann NFT Server"), clone = ann->Clone();
    // Changes the clone at two depths, the metadata and the display inside it. If either were
    // shared, the original would no longer match a freshly read record.
    clone->SetRarity("epic");
    clone->nft->display->Name = "Bea";
    EXPECT_EQ(WriteJson(ann), WriteJson(ReadItem("ann NFT Server")));
}

TEST_F(ChampTest, GearPicturesAreFetchedAhead) {
    app.web.On("GET", "https://cdn.test/cap.png", {.status = 200, .body = AsText(TestPng())});
    Json media = Json().Add(Json().Set("file", "https://cdn.test/cap.png"));
    Store().HandleCharactersModelInfo(
        Json().Add(MakeItem("cap GEAR").Set("nft", Json().Set("media", media))).ToString());
    app.Run(0.5);
    // Exactly one request, although nobody has asked to show the picture: reading the collection
    // starts it.
    EXPECT_EQ(std::ranges::count(app.web.requests, "https://cdn.test/cap.png", &WebRequest::url), 1);
}

TEST_F(ChampTest, TheStoreHasTakenAChangeOfGearWhenTheCallerHearsOfIt) {
    Own({"rex DEFAULT", "cap GEAR"});
    Json slots = Json::Parse(R"([{"gearSubType": "Headwear", "gears": ["cap"]}])");
    Json changed = Json()
                       .Add(MakeItem("rex DEFAULT").Set("gearSlots", slots))
                       .Add(MakeItem("cap GEAR").Set("gearParentId", 7))
                       .Add(MakeItem("unknown GEAR"));
    app.web.On("POST", "*/equip*", {.status = 200, .body = changed.ToString()});
    app.web.On("POST", "*/gears/upgrade*", {.status = 200, .body = MakeItem("cap GEAR").Set("grade", 2).ToString()});
    // Held from before the calls. The callbacks read through these references, so they see the new
    // values only if the store has updated the same records first.
    Item rex = Store().FindRevealed("rex"), cap = Store().FindGear("cap");
    std::string heard;
    auto& calls = *gear::GearModelInfoUseCase::Instance();
    calls.EquipGearOnCharacter("rex", "DEFAULT", "cap", "1", [&](const api::NetworkResponse&) {
        heard += fmt::format("{} on {}", rex->gearSlots.at(0).gears.at(0), cap->gearParentId);
    });
    calls.UpgradeGear("cap", 0, [&](const Item&) { heard += fmt::format(", grade {}", cap->grade); });
    app.Run(0.1);
    EXPECT_EQ(heard, "cap on 7, grade 2");
}

TEST_F(ChampTest, FetchesUntilThereAreMoreChamps) {
    std::string collection = Json().Add(MakeItem("rex DEFAULT")).ToString();
    int status = 200, revealed = 0, calls = 0;
    app.web.On("GET", "*fetchUserCharactersMetadata*", [&](const WebRequest&) {
        ++calls;
        return WebResponse{.status = status, .body = collection};
    });
    Subscription listening = Store().OnNewCharacterRevealed.Add([&] { ++revealed; });
    // Returns how many requests one call causes, which tells a real fetch from one that is refused
    // because another is under way.
    auto fetch = [&] {
        int before = calls;
        Store().FetchCharacters();
        app.Run(0.1);
        return calls - before;
    };

    EXPECT_EQ(fetch(), 1);
    EXPECT_EQ(revealed, 1);
    EXPECT_TRUE(ReaderWriter::GetBool(Constant::NEW_CHARACTER_REVEAL));

    status = 500;
    // A failure keeps the old champs and ends the fetch, so that the next call isn't blocked.
    EXPECT_EQ(fetch(), 1);
    EXPECT_EQ(Ids(Store().Revealed()), "rex");
    EXPECT_FALSE(Store().isCharacterFetching);

    status = 200;
    // The answer brings nothing new. The fetch therefore stays open and waits to ask again, which
    // is why the next call sends no request.
    EXPECT_EQ(fetch(), 1);
    EXPECT_TRUE(app.Logged("API called but still same data"));
    EXPECT_EQ(fetch(), 0);
    // The new champ is on the server right away, but the store only learns of it with its next
    // request. That falls after about 300 seconds: not yet at 299, but within the 3 seconds that
    // follow.
    collection = Json().Add(MakeItem("rex DEFAULT")).Add(MakeItem("ann NFT")).ToString();
    app.Run(299, 1);
    EXPECT_EQ(revealed, 1);
    app.Run(3, 1);
    EXPECT_EQ(revealed, 2);
    // Finding more champs ends the waiting.
    EXPECT_FALSE(Store().isCharacterFetching);
}

TEST_F(ChampTest, TakesProgressFromTheServer) {
    Own({"rex DEFAULT", "ann NFT"});
    int added = 0;
    Subscription listening = Store().OnRecruitSlotAdded.Add([&] { ++added; });
    Item ann = Store().FindRevealed("ann");

    Json answer = MakeItem("ann NFT").Set("xp", 70).Set("level", 3).Set("previousXp", 50).Set("grade", 2);
    (*CharactersModelInfoUseCase::CharacterXpValueUpdateEvent)(answer.ToString());
    EXPECT_EQ(ann->xp, 70);
    // The XP event takes the points but not the grade from the same answer. The grade changes only
    // with the level-up event below.
    EXPECT_EQ(ann->grade, 0);

    // One notice comes for each growth, not for each slot: going to 2 slots gives one, and going
    // to 3 a second. An answer without slots and a repeated one give none.
    for (auto [slots, expected] : {std::pair(2, 1), {0, 1}, {3, 2}, {3, 2}}) {
        Json list = Json(Json::Array());
        for (int i = 0; i < slots; ++i) list.Add(Json().Set("slotId", i));
        // Zero slots are sent as null instead of an empty list, so this also covers a missing
        // value.
        answer.Set("slots", slots ? list : Json());
        (*CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent)(answer.ToString());
        EXPECT_EQ(added, expected) << slots;
    }
    EXPECT_EQ(ann->grade, 2);
    EXPECT_EQ(ann->slots.size(), 3);

    // None of these texts holds a usable item. Each handler has to get through them without
    // throwing and without touching ann.
    for (const char* text : {"", "null", "no json", "{}"}) {
        (*CharactersModelInfoUseCase::CharacterXpValueUpdateEvent)(text);
        (*CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent)(text);
        (*CharactersModelInfoUseCase::RecruitedChampValueUpdateEvent)(text);
    }
    EXPECT_EQ(ann->xp, 70);
}

TEST_F(ChampTest, ARecruitCostsPassesAndAPlace) {
    Own({"rex DEFAULT", "ann NFT", "p1 MINT_PASS", "p2 MINT_PASS"});
    auto answer = std::make_shared<CraftResponse>();
    answer->craftedNft = ReadItem("kid NFT");
    answer->currentNft = ReadItem("ann NFT");
    answer->currentNft->slots = {{1, true}};
    // Only p1 was spent, so p2 must remain. Ann's record takes over the used slot from currentNft,
    // and the crafted kid joins as a new champ.
    answer->usedMintPassIds = {"p1"};
    (*CharactersModelInfoUseCase::OnNftCraftResponse)(true, answer);
    EXPECT_EQ(Ids(Store().Revealed()), "rex ann kid");
    EXPECT_EQ(Ids(Store().mintPassesInfo), "p2");
    EXPECT_TRUE(Store().FindRevealed("ann")->slots.at(0).isUsed);
    EXPECT_TRUE(Store().IsNewCharacter(*answer->craftedNft));

    // The failure is shown in a popup, so one must exist in the scene. An answer reported as
    // successful but empty counts as a failure and leaves the three champs alone.
    SceneObject::Make()->Add<ui::PopUp>();
    (*CharactersModelInfoUseCase::OnNftCraftResponse)(true, nullptr);
    EXPECT_EQ(ui::PopUp::lastUsedConfig->title, "Oops...");
    EXPECT_EQ(Store().Revealed().size(), 3);
}

TEST_F(ChampTest, SoldItemsMoveToTheSoldOnes) {
    Own({"rex DEFAULT", "ann NFT", "cap GEAR", "pass MINT_PASS"});
    // Gives the pass a badge, which has to vanish when the pass is sold.
    GearNotificationHelper::AddNewNftIds("pass");
    // The pass is reported twice but must be listed as sold once. The default champ can't be sold,
    // and an unknown id changes nothing.
    for (auto [id, type] : {std::pair("ann", "NFT"),
                            {"cap", "GEAR"},
                            {"pass", "MINT_PASS"},
                            {"pass", "MINT_PASS"},
                            {"rex", "DEFAULT"},
                            {"nobody", "NFT"}})
        Store().HandleNftSoldEvent({.CharacterId = id, .CharacterType = type});
    EXPECT_EQ(Ids(Store().SoldNftInfoDatas), "ann cap pass");
    EXPECT_EQ(Ids(Store().SoldNftInfoDatasForInventory), "ann cap pass");
    EXPECT_EQ(Ids(Store().Revealed()), "rex");
    EXPECT_TRUE(Store().GearModelInfoDatas.empty() && Store().mintPassesInfo.empty());
    EXPECT_TRUE(GearNotificationHelper::GetSavedNftIds().empty());

    Item back = ReadItem("ann NFT");
    // Buying ann back also takes her out of the sold items in the inventory; otherwise she would
    // show up twice.
    Store().BuyNFTOnMarketplace(back);
    Store().BuyNFTOnMarketplace(ReadItem("zoe NFT"));
    // Zoe was bought after ann but stands before her: the latest purchase goes ahead of the
    // earlier one, still behind rex.
    EXPECT_EQ(Ids(Store().Revealed()), "rex zoe ann");
    EXPECT_EQ(Ids(Store().SoldNftInfoDatasForInventory), "cap pass");
    EXPECT_TRUE(Store().IsNew(*back));
}

TEST_F(ChampTest, ListingsFollowTheMarketplace) {
    Own({"rex DEFAULT", "ann NFT", "cap GEAR"});
    // The second badge belongs to an item that the store doesn't hold. Listing it must clear the
    // badge all the same.
    GearNotificationHelper::SaveNftIds({"ann", "elsewhere"});
    Json prices = Json().Add(Json().Set("currency", "QEL").Set("price", 5));
    Json gear = MakeItem("cap GEAR").Set("gearParentId", 7);
    Store().ListNFTOnMarketplace(Json()
                                     .Add(MakeItem("ann NFT").Set("marketplaceListingParamsList", prices))
                                     .Add(gear)
                                     .Add(MakeItem("elsewhere NFT"))
                                     .Add(nullptr)
                                     .ToString());
    Item ann = Store().FindRevealed("ann");
    EXPECT_TRUE(ann->listed);
    EXPECT_EQ(Store().FindGear("cap")->gearParentId, 7);
    EXPECT_TRUE(GearNotificationHelper::GetSavedNftIds().empty());

    std::string listing = R"({"characterId": "ann", "characterType": "NFT", "price": 7.50, "currency": "QEL"})";
    Store().UpdateCharacterPriceOnMarketplace(listing);
    // The price is compared as text, because the trailing zero has to survive.
    EXPECT_EQ(ann->marketplaceListingParamsList.at(0).price.ToString(), "7.50");
    Store().DeListNFTOnMarketplace(listing);
    EXPECT_FALSE(ann->listed);
    // Ending the listing keeps its details, so the last price can still be read.
    EXPECT_EQ(ann->SellerMarketplaceListingDto->Price.ToString(), "7.50");
}

TEST_F(ChampTest, RewardsWearBadges) {
    Own({"rex DEFAULT"});
    std::vector<InventoryTab> badges;
    Subscription listening = CharacterModelInfo::OnBadge->Add([&](InventoryTab tab) { badges.push_back(tab); });
    (*CharactersModelInfoUseCase::OnChampRewardDataReceived)({ReadItem("ann NFT")});
    (*CharactersModelInfoUseCase::OnMintPassCreditLSEvent)({ReadItem("pass MINT_PASS")});
    (*gear::GearModelInfoUseCase::GearRewardDataReceived)({ReadItem("cap GEAR")}); // nobody to wear it
    // The gear raises no badge on a tab, yet its id is saved with the others below.
    EXPECT_THAT(badges, testing::ElementsAre(InventoryTab::Champs, InventoryTab::Passes));
    EXPECT_EQ(Ids(Store().ChampsReceivedFromLS), "ann");
    EXPECT_THAT(GearNotificationHelper::GetSavedNftIds(), testing::ElementsAre("ann", "pass", "cap"));
}

TEST_F(ChampTest, WhatAFetchHasBroughtAlreadyIsHeldOnce) {
    // The store already holds each item that the events below report again, as happens when a
    // fetch overtakes them.
    Own({"rex DEFAULT", "ann NFT", "kid NFT", "pass MINT_PASS", "cap GEAR"});
    (*CharactersModelInfoUseCase::OnChampRewardDataReceived)({ReadItem("ann NFT")});
    (*CharactersModelInfoUseCase::OnMintPassCreditLSEvent)({ReadItem("pass MINT_PASS")});
    (*gear::GearModelInfoUseCase::GearRewardDataReceived)({ReadItem("cap GEAR")});
    auto answer = std::make_shared<CraftResponse>();
    // The answer has neither a current champ nor used passes, so both must be optional.
    answer->craftedNft = ReadItem("kid NFT");
    (*CharactersModelInfoUseCase::OnNftCraftResponse)(true, answer);
    EXPECT_EQ(Ids(Store().Revealed()), "rex ann kid");
    // The full list has to be checked as well: a second entry there wouldn't show in the lists by
    // kind.
    EXPECT_EQ(Ids(Store().allCharacterModelInfo), "rex ann kid pass cap");
    EXPECT_EQ(Ids(Store().mintPassesInfo), "pass");
    EXPECT_EQ(Ids(Store().GearModelInfoDatas), "cap");
}

TEST_F(ChampTest, AFetchDoesNotUndoWhatHappensBeforeItsAnswer) {
    // Each case names a local change, what the server owns after it, and the champs and gear
    // expected at the end.
    struct {
        const char* change;
        std::function<void()> happens;
        std::vector<std::string_view> owned;
        std::string champs, gear;
    } cases[] = {
        {"he buys a champ",
         [] { Store().BuyNFTOnMarketplace(ReadItem("ann NFT")); },
         {"rex DEFAULT", "ann NFT", "cap GEAR"},
         "rex ann",
         "cap"},
        {"he is given gear",
         [] { Store().HandleNewGearReceived({ReadItem("tie GEAR")}); },
         {"rex DEFAULT", "cap GEAR", "tie GEAR"},
         "rex",
         "cap tie"},
        {"he scraps his gear",
         [] {
             Item cap = Store().FindGear("cap");
             // Takes the gear out of the list before reporting it as scrapped. The store must
             // remember that, or a late answer would bring the cap back.
             std::erase(Store().GearModelInfoDatas, cap);
             Store().ClearGearScrap(cap);
         },
         {"rex DEFAULT"},
         "rex",
         ""},
    };
    for (const auto& [change, happens, owned, champs, gear] : cases) {
        SCOPED_TRACE(change);
        auto serve = [&](const std::vector<std::string_view>& items) {
            Json list;
            for (std::string_view item : items) list.Add(MakeItem(item));
            app.web.On("GET", "*fetchUserCharactersMetadata*", {.status = 200, .body = list.ToString()});
        };
        Own({"rex DEFAULT", "cap GEAR"});
        serve({"rex DEFAULT", "cap GEAR"});
        // The order is the point of the test. The fetch starts while the server still has the old
        // items, and the change happens before any step lets an answer in. A store that simply
        // took over the old list would lose the new item or revive the scrapped one.
        Store().FetchWhatWasMissed();
        // From here on the server knows of the change, so a request sent later agrees with the
        // store.
        serve(owned);
        happens();
        app.Step(0.1), app.Step(0.1);
        EXPECT_EQ(Ids(Store().Revealed()), champs);
        EXPECT_EQ(Ids(Store().GearModelInfoDatas), gear);
    }
}
