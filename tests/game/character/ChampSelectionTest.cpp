/*
 * Checks what the champ handler remembers between calls: the selected and previous champ, the
 * models spawned in the lobby, and the bot table. Champs reach it through SetCharacterOptions,
 * CharacterSpawned or a fetch by Initialize. Its state is static, so within a test each call
 * builds on the ones before it and their order decides the result. The last test also covers the
 * store's grade table, which is looked up by key in the same way.
 */
#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterModel.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "tests/game/character/ChampTest.h"

using Handler = CharacterDataHandler;
using gameContent::KeyValuePairData;

TEST_F(ChampTest, TheChampBeforeTheLastFallsAsleep) {
    Own({"a DEFAULT", "b NFT", "c NFT"});
    const Items& champs = Store().Revealed();
    Handler::SetCharacterOptions(Store().revealedCharacterModelInfos);
    std::string heard;
    Subscription listening = Handler::OnCharacterChanged->Add([&](const Item& champ) { heard += champ->characterId; });
    EXPECT_EQ(Handler::GetActiveCharacterData(), champs[0]);
    // Selecting a, b and c in turn leaves c selected and b as the previous one. Both stay active,
    // while a is two selections back and is switched off.
    for (const Item& champ : champs) Handler::CharacterSelectionChanged(champ);
    EXPECT_EQ(heard, "abc");
    EXPECT_FALSE(champs[0]->IsActive);
    EXPECT_TRUE(champs[1]->IsActive && champs[2]->IsActive);
    EXPECT_EQ(*Handler::PreviouslySelectedCharacter, champs[1]);
    EXPECT_EQ(core::ReaderWriter::GetData("kCharacterSelectionKey"), "Name of c");
    EXPECT_EQ(Handler::GetActiveCharacterData(), champs[2]);

    // Selecting c again makes c the previous champ as well. That pushes b out of the pair, so b
    // falls asleep while c stays awake.
    Handler::CharacterSelectionChanged(*Handler::SelectedCharacter);
    EXPECT_EQ(*Handler::PreviouslySelectedCharacter, champs[2]);
    EXPECT_TRUE(champs[2]->IsActive);
    EXPECT_FALSE(champs[1]->IsActive);
}

TEST_F(ChampTest, LongBotIdsNameTheirChamp) {
    Own({"a DEFAULT", "b NFT", "c NFT"});
    Store().Revealed()[2]->nft->nftIndex = 12;
    EXPECT_EQ(Handler::GetBotCharacterIndex(1'005'012), 0); // no champs yet
    EXPECT_TRUE(Handler::GetCharacterName(1'005'012).IsNone());
    Handler::SetCharacterOptions(Store().revealedCharacterModelInfos);
    // A null list must not wipe the champs set just before, or the lookups below would find
    // nothing.
    Handler::SetCharacterOptions(nullptr);
    // 1'005'012 ends in 012 and so finds the champ with nftIndex 12, at position 2. No champ has
    // 13, so that id falls back to position 0, as do the smaller ids and a missing one.
    for (auto [id, index] : std::initializer_list<std::pair<std::optional<int>, int>>{
             {1'005'012, 2}, {1'005'013, 0}, {999'999, 0}, {3, 0}, {std::nullopt, 0}})
        EXPECT_EQ(Handler::GetBotCharacterIndex(id), index);
    EXPECT_EQ(Handler::GetCharacterName(1'005'012), "Name of c");
    EXPECT_EQ(Handler::GetCharacterName(1'005'013), "Name of a");
}

TEST_F(ChampTest, TheLobbyShowsChangedChamps) {
    Own({"a DEFAULT", "b NFT"});
    Ref<CharacterModel> view = SceneObject::Make("b")->Add<CharacterModel>();
    // The first champ is spawned under -1 without a model, the second under 0 with one. The lookup
    // with at(0) further down therefore finds b, though a was spawned first.
    Handler::CharacterSpawned(std::make_shared<CharacterViewModel>(Store().Revealed()[0], nullptr), -1);
    Handler::CharacterSpawned(std::make_shared<CharacterViewModel>(Store().Revealed()[1], view), 0);
    int portraits = 0;
    Subscription listening = Handler::OnPortraitOutdated->Add([&](const Item&) { ++portraits; });
    Item changed = ReadItem("b NFT");
    gear::GearModelInfo::AreAllTemplatesDataLoaded = true;
    for (const char* expected : {"Failed to find skin", "Failed to find racket"}) app.Expect(expected);
    Handler::UpdateCharacter(changed, true, true);
    app.Run(0.1);
    EXPECT_FALSE(view->gameplayCharacter);
    EXPECT_EQ(view->charOption, changed->CharacterConfig());
    // With both flags false the gameplay character is back after the next frames, whereas the
    // update with both true had removed it.
    Handler::UpdateCharacter(changed, false, false);
    Handler::UpdateCharacter(ReadItem("a DEFAULT"), true, true); // has no model
    // Nobody with this id was spawned, so the update must pass without effect.
    Handler::UpdateCharacter(ReadItem("x NFT"), true, true);
    app.Run(0.1);
    EXPECT_TRUE(view->gameplayCharacter);
    EXPECT_EQ(portraits, 1);
    EXPECT_EQ(Handler::SpawnedCharacters->at(0)->Data, changed);

    EXPECT_FALSE(Handler::RemoveCharacter("x"));
    EXPECT_EQ(Handler::RemoveCharacter("b")->Data, changed);
    EXPECT_FALSE(view);
    EXPECT_EQ(Handler::SpawnedCharacters->size(), 1);
}

TEST_F(ChampTest, WaitsForTheFirstChamps) {
    int calls = 0;
    // The first request fails and the second succeeds. Loading must survive the error and ask
    // again somewhere between one and six seconds.
    app.web.On("GET", "*fetchUserCharactersMetadata*", [&](const WebRequest&) {
        return ++calls < 2 ? WebResponse{.status = 500}
                           : WebResponse{.status = 200, .body = Json().Add(MakeItem("a DEFAULT")).ToString()};
    });
    Running loading = StartPersistent(Handler::Initialize());
    app.Run(1);
    EXPECT_TRUE(loading);
    EXPECT_EQ(calls, 1);
    app.Run(5);
    EXPECT_FALSE(loading);
    EXPECT_EQ((*Handler::SelectedCharacter)->characterId, "a");
    EXPECT_EQ(*Handler::CharactersInfo, Store().revealedCharacterModelInfos);
}

TEST_F(ChampTest, BotsComeFromThePlayersOwnTable) {
    std::optional<int> variant;
    Subscription test = EconomyTest::Variant->Add([&] { return variant; });
    // The entry ending in 10 comes first on purpose: a search by prefix would take it for
    // bot_config or bot_config_1 and return id 10.
    KeyValuePairData pairs{{{"bot_config_10", R"({"Config": [{"id": 10}]})"},
                            {"bot_config", R"({"Config": [{"id": 1}]})"},
                            {"bot_config_1", R"({"Config": [{"id": 11}]})"},
                            {"bot_config_2", ""}}};
    auto load = [&](std::optional<int> number) {
        variant = number;
        Handler::LoadBotConfigData(pairs);
        return (*Handler::BotConfig)->Config.at(0).id;
    };
    EXPECT_EQ(load({}), 1);
    EXPECT_EQ(load(1), 11);
    EXPECT_EQ(load(-1), 1);
    EXPECT_EQ(load(7), 1); // keeps what there is
    app.Run(0.1);
    app.Expect("Error while fetching bot config data");
    EXPECT_FALSE(app.Logged("Error while fetching bot config data"));
    // The entry for variant 2 exists but is empty. Unlike the missing entry for 7 it logs an
    // error, and the earlier table stays in use.
    EXPECT_EQ(load(2), 1);
    app.Run(0.1);
    EXPECT_TRUE(app.Logged("Error while fetching bot config data"));

    variant.reset();
    app.Expect("Error while fetching Grade Level Mapping");
    // An empty table logs the error. The next one is searched by its exact key, giving 4 rather
    // than the 9 of the longer key ahead of it.
    Store().SetGradeLevelsInfo({});
    Store().SetGradeLevelsInfo(
        {{{"CHAMP_GRADE_LEVEL_MAPPING_10", R"({"0": 9})"}, {"CHAMP_GRADE_LEVEL_MAPPING", R"({"0": 4})"}}});
    EXPECT_EQ(Store().GradeLevelMappingData.GetMaxTierInGrade(0), 4);
}
