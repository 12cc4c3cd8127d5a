/*
 * Checks single records and the small tables around them, without a filled store. Record parses
 * JSON the way a server answer is parsed, and the expectations then cover names, grades, tiers,
 * rarity, worn gear and picture addresses. Phone adds what the gear tests need: templates in the
 * shared gear list, a default for each slot, and an answer to the question which gear the player
 * owns. Many expectations depend on exact spelling, on counting from 0 or 1, or on a value being
 * absent.
 */
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/GearAbilityIconMap.h"
#include "game/character/GradeLevelMappingData.h"
#include "game/character/RarityColorData.h"
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gear/GearModelInfo.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace character;
using testing::ElementsAre;

namespace {

CharacterModelInfoData Record(const std::string& json) { return FromJson<CharacterModelInfoData>(json); }

/// A phone that knows some gear templates, and what its player owns.
struct Phone {
    TestApp app;
    std::vector<std::shared_ptr<CharacterModelInfoData>> owned;
    // The handler captures this and searches owned, so it must not outlive the phone. As the last
    // member it is destroyed first, before the list it reads.
    Subscription collection;

    Phone() {
        ServiceLocator::Instance().Register<IRemoteConfigService>(std::make_shared<EngineRemoteConfigService>());
        // Names the template for each slot a champ leaves empty. The loop below adds a template
        // under each of these names so that the defaults can be resolved.
        EngineSettings::Current->values.Set(
            "default_gear",
            Json::Parse(R"({"Headwear": "cap", "Outfit": "shirt", "Feet": "shoes", "Racket": "racket"})"));
        for (const char* name : {"cap", "shirt", "shoes", "racket"}) AddTemplate(name, "COMMON");
        collection = CharacterModelInfoData::FindOwnedGear->Add([this](const std::string& id) {
            auto found = std::ranges::find(owned, Text(id), &CharacterModelInfoData::characterId);
            // Null stands for gear the player doesn't own, such as g3 or "elsewhere" in the tests
            // below.
            return found != owned.end() ? *found : nullptr;
        });
    }

    // The returned pointer is the one in the shared list, so a later change, such as setting
    // SubType, is visible to lookups at once.
    static std::shared_ptr<gear::GearModelInfoData> AddTemplate(const std::string& name, const std::string& rarity) {
        auto item = std::make_shared<gear::GearModelInfoData>();
        item->Name = name;
        item->Rarity = rarity;
        gear::GearModelInfo::Instance()->GearTemplateData.push_back(item);
        return item;
    }

    void Own(const std::string& json) { owned.push_back(std::make_shared<CharacterModelInfoData>(Record(json))); }
};

// Shortens gear to "template:grade", for example "owl:4", and keeps the order so that tests can
// check it too.
std::vector<std::string> Names(const std::vector<MicroGearModel>& gear) {
    std::vector<std::string> names;
    for (const auto& item : gear) names.push_back(fmt::format("{}:{}", item.templateName, item.grade));
    return names;
}

}

TEST(CharacterRecord, ReadsWhatTheServerSendsAndTravelsToOtherPlayers) {
    TestApp app;
    // The record is untidy on purpose: CREATEDAT differs in case from its member, "other" belongs
    // to no member, and currentattributes is null. None of these may stop the rest from being
    // read.
    auto champ =
        Record(R"({"id": 7, "characterType": "NFT", "CREATEDAT": 5, "gradeStep": 0.5, "creatorFeePercentage": 2.50,
        "userMarketplaceListingDto": {"id": 3, "price": 1.20}, "abilities": [{"condition": "None"}], "AnimState": 2,
        "nft": {"generation": 0, "category": "bot", "traits": [{"name": "Character", "value": "Rex"},
            {"name": "Style", "value": "Server"}, {"name": "Moves", "value": "Spin"}]}, "other": 1, "currentattributes": null})");
    EXPECT_EQ(champ.CreatedAt, 5);
    EXPECT_EQ(champ.SellerMarketplaceListingDto->UserMarketplaceListingId, 3);
    EXPECT_EQ(champ.AnimState, CharacterAnimState::READY_TO_PLAY);
    // The record says nothing about displayGear, so this is the default.
    EXPECT_TRUE(champ.displayGear);
    // The name lives in the Character trait. Renaming turns "Rex" into "Max" there, which is why
    // the attribute string further down shows the new name.
    champ.SetName("Max");

    Json sent = ToJson(champ);
    // Prices and percentages keep their digits as text; passing through a float would turn 2.50
    // into 2.5.
    EXPECT_EQ(sent["creatorFeePercentage"].ToString(), "2.50");
    // Values that aren't set are written as null rather than left out.
    EXPECT_TRUE(sent.Find("marketplaceFeePercentage")->IsNull());
    EXPECT_TRUE(sent.Find("GearModelInfo")->IsNull());
    // The record has neither of these two keys. They are worked out from its other data and
    // written for the receiver.
    EXPECT_EQ(sent["nft"]["IsBot"], Json(true));
    EXPECT_EQ(sent["nft"]["FoundersCrown"], Json(true));
    EXPECT_EQ(sent["AnimState"], Json(2));
    auto received = FromJson<CharacterModelInfoData>(sent);
    EXPECT_EQ(received.Name(), "Max");
    EXPECT_EQ(received.Animation(), "Spin");
    EXPECT_EQ(received.GetAttributeString(), "Character : Max,Style : Server,Moves : Spin,");
    // Writing the received record again must give the same text, so nothing is lost or reordered
    // on the way to another player.
    EXPECT_EQ(WriteJson(received), sent.ToString());
}

TEST(CharacterRecord, NamesItselfByItsKind) {
    TestApp app;
    struct Case {
        const char* record;
        const char *id, *biType, *category;
    };
    // The pairs of cases show where spelling counts. DEFAULT is identified by its characterId but
    // "default" by its nftId, although both report default_champ. MINT_PASS reports recruit_pass,
    // while "mint_pass" is taken for a champ. An NFT with an index is named by index, contract and
    // chain, as in 12_c1_ETHEREUM.
    for (const Case& c : {
             Case{R"({"characterType": "NFT", "nft": {"nftIndex": 12, "contractId": "c1", "blockchain": "ETHEREUM"}})",
                  "12_c1_ETHEREUM", "genesis", "Duvodev Orudiv"},
             Case{R"({"characterType": "NFT", "nft": {"nftId": "n5", "generation": 1, "blockchain": "X"}})", "n5",
                  "champs", "Champs"},
             Case{R"({"characterType": "DEFAULT", "characterId": "d1", "defaultCharacter": {"nftId": "n5"}})", "d1",
                  "default_champ", "Default Champs"},
             Case{R"({"characterType": "default", "characterId": "d1", "defaultCharacter": {"nftId": "n5"}})", "n5",
                  "default_champ", "Default Champs"},
             Case{R"({"characterType": "GEAR", "gearSubType": "Racket", "nft": {"generation": 1}})", "", "racket_gear",
                  "Champs"},
             Case{R"({"characterType": "MINT_PASS", "nft": {"generation": 1}})", "", "recruit_pass", "Champs"},
             Case{R"({"characterType": "mint_pass"})", "", "champs", "Champs"},
         }) {
        auto record = Record(c.record);
        EXPECT_EQ(record.GetNftId(), c.id) << c.record;
        EXPECT_EQ(record.GetBiNftType(), c.biType) << c.record;
        EXPECT_EQ(record.GetCategory(), c.category) << c.record;
    }
    // Generations count from 0 in the data and from 1 in the label, so 1 becomes "Gen 2". Without
    // a generation the category is used, and without either the answer is "N/A".
    EXPECT_EQ(Record(R"({"nft": {"generation": 1}})").GetNftCategory(), "Gen 2");
    EXPECT_EQ(Record(R"({"category": "Pass"})").GetNftCategory(), "Pass");
    EXPECT_EQ(Record("{}").GetNftCategory(), "N/A");
}

TEST(CharacterRecord, ChampsClimbTiersWithinTheirGrade) {
    TestApp app;
    struct Case {
        uint32_t level;
        int next;
        uint32_t tier, nextTier, tiers;
        int grade, nextGrade;
        bool maxed;
    };
    // The grade starts at level 5, so level 7 is tier 7 - 5 + 1 = 3, and a grade that changes at
    // 10 has 5 tiers. Level 9 is the last tier, so the next one is 1. Level 12 is already past the
    // change and counts as tier 1. The last two cases differ only in the change level: -1 makes
    // the champ fully maxed, while 20 leaves 15 tiers to climb.
    for (const Case& c :
         {Case{7, 10, 3, 4, 5, 1, 3, false}, Case{9, 10, 5, 1, 5, 1, 3, false}, Case{12, 10, 1, 2, 5, 1, 3, false},
          Case{7, -1, 3, 4, 5, 9, 10, true}, Case{7, 20, 3, 4, 15, 9, 10, false}}) {
        CharacterModelInfoData champ;
        champ.level = c.level;
        champ.currentGradeStartLevel = 5;
        champ.nextGradeChangeLevel = c.next;
        champ.grade = c.grade;
        // Grades are stored from 0, and passing false asks for them from 1. A stored 1 is thus
        // grade 2 with 3 next, while a stored 9 is grade 10 and the limit of 10 holds the next one
        // there.
        champ.maxGradeCount = 10;
        EXPECT_EQ(champ.GetCurrentTier(), c.tier) << c.level;
        EXPECT_EQ(champ.GetNextTier(), c.nextTier) << c.level;
        EXPECT_EQ(champ.GetCurrentGradeMaxTier(), c.tiers) << c.level;
        EXPECT_EQ(champ.GetNextGrade(false), c.nextGrade) << c.level;
        EXPECT_EQ(champ.IsLevelProgressionFullyMaxed(), c.maxed) << c.level;
    }
    CharacterModelInfoData unlimited;
    unlimited.grade = 6;
    EXPECT_EQ(unlimited.GetCurrentGrade(false), 7);
    // Without a maxGradeCount the next grade is 0 and not 8, so callers can't treat the result as
    // a grade above the current one.
    EXPECT_EQ(unlimited.GetNextGrade(false), 0);
}

TEST(CharacterRecord, GearGradesEndWithTheRarity) {
    Phone phone;
    // The rarity of the template decides, not the maxGradeCount of 9 set below. An empty rarity
    // counts like COMMON, but "Rare" matches no rarity because of its case and ends at grade 1.
    for (auto [rarity, grades] :
         {std::pair{"COMMON", 2}, {"UNCOMMON", 3}, {"RARE", 4}, {"EPIC", 5}, {"LEGENDARY", 5}, {"", 2}, {"Rare", 1}}) {
        auto item = phone.AddTemplate(fmt::format("item{}", rarity), rarity);
        CharacterModelInfoData gear;
        gear.nftTemplateName = item->Name;
        gear.maxGradeCount = 9;
        EXPECT_EQ(gear.GetMaximumGrade(), grades) << rarity;
        EXPECT_TRUE(gear.IsDefaultGear());
        // Matters for the case with the empty rarity: by now the shared template itself has one.
        EXPECT_FALSE(item->Rarity.empty());
    }
}

TEST(CharacterRecord, BotsHaveAKnownRarity) {
    TestApp app;
    auto bot = Record(R"({"nft": {}})");
    EXPECT_EQ(CharacterModelUtility::GetRarityAsString(bot), "COMMON");
    bot.SetRarity("epic");
    EXPECT_EQ(CharacterModelUtility::GetRarityAsInt(bot), 3);
    // No rarity at all leaves the earlier one in place, whereas an unknown one resets it to COMMON
    // and is logged. Known ones are stored in upper case.
    bot.SetRarity({});
    EXPECT_EQ(bot.nft->rarity, "EPIC");
    bot.SetRarity("none");
    EXPECT_EQ(bot.nft->rarity, "COMMON");
    app.Run(0.1);
    EXPECT_TRUE(app.Logged("NONE is not part of the NFTRarity enum. Bot rarity will be COMMON"));
}

TEST(GameplayGear, EmptySlotsGetDefaultGear) {
    Phone phone;
    phone.AddTemplate("owl", "RARE");
    // Grade 7 is more than a RARE template allows, so the racket appears as "owl:4".
    phone.Own(R"({"characterId": "g1", "nftTemplateName": "owl", "gearSubType": "Racket", "grade": 7})");
    // This gear is owned, but its template doesn't exist. It is logged with its id 4, and the
    // default shoes take its place.
    phone.Own(R"({"characterId": "g2", "nftTemplateName": "unknown", "gearSubType": "Feet", "id": 4})");
    auto champ = Record(R"({"gearSlots": [{"gearSubType": "Racket", "gears": ["g1"]}, {"gears": ["g2", "g3"]}]})");
    // Worn gear comes first, then the defaults for the slots still empty, in a fixed order. The
    // unowned g3 adds nothing.
    EXPECT_THAT(Names(champ.GameplayGear()), ElementsAre("owl:4", "cap:1", "shoes:1", "shirt:1"));
    phone.app.Expect("Template item not found for gearItem: 4 :: unknown");
    phone.app.Run(0.1);
    // An empty slot counts like a missing one, so the default racket returns between cap and
    // shoes.
    champ.gearSlots[0].gears.clear();
    EXPECT_THAT(Names(champ.GameplayGear()), ElementsAre("cap:1", "racket:1", "shoes:1", "shirt:1"));
}

TEST(GameplayGear, OthersBringTheirOwn) {
    Phone phone;
    auto champ = Record(R"({"gearSlots": [{"gears": ["elsewhere"]}]})");
    champ.CharacterMicroData = std::make_shared<CharacterMicroData>();
    // The gear of another player's champ isn't in this player's collection, so what was sent along
    // is used as it is, and no defaults are added to it.
    champ.CharacterMicroData->gears = {{.templateName = "OWL", .grade = 3}};
    EXPECT_THAT(Names(champ.GameplayGear()), ElementsAre("OWL:3"));

    // A bot with its own kind of gear gets no defaults, even though its slot is empty.
    auto bot = Record(R"({"gearSlots": [{"gears": []}], "useBotGear": true})");
    EXPECT_TRUE(bot.GameplayGear().empty());
    CharacterModelInfoData received;
    received.SetGameplayGear(FromJson<std::vector<MicroGearModel>>(WriteJson(champ.CharacterMicroData->gears)));
    EXPECT_THAT(Names(received.GameplayGear()), ElementsAre("OWL:3"));
    // The gear has arrived, but no template of that name is loaded yet. Null must not be
    // remembered, since the same question succeeds once the template is there.
    EXPECT_EQ(received.FindWornGear("Headwear"), nullptr);
    auto item = phone.AddTemplate("owl", "RARE");
    item->SubType = "Headwear";
    EXPECT_EQ(received.FindWornGear("Headwear"), item) << "in any case, as soon as it is loaded";
}

TEST(CharacterDisplay, FindsThePicturesOfAnItem) {
    TestApp app;
    const std::string own = "https://content.darize.example/assets/ralvanto/Inventory/";
    struct Case {
        std::string thumbnail, card, transparentCard, profile;
    };
    // The pictures are found by swapping the ending of the thumbnail: Zed_Profile.png leads to
    // Zed_Inventory.png and Zed_Inventory_T.png. Quotes around the address are dropped. Pictures
    // under Genesis-Bots have their cards in the game's own folder instead, and a text that is no
    // picture address gives the default cards and no profile.
    for (const Case& c : {
             Case{"https://a/Genesis-Bots/3335.png", own + "3335_Inventory.png", own + "3335_Inventory_T.png",
                  "https://a/Genesis-Bots/3335.png"},
             Case{"https://a/1/44933_Inventory.png", "https://a/1/44933_Inventory.png",
                  "https://a/1/44933_Inventory_T.png", "https://a/1/44933_Profile.png"},
             Case{"https://a/X/Zed_Profile.png", "https://a/X/Zed_Inventory.png", "https://a/X/Zed_Inventory_T.png",
                  "https://a/X/Zed_Profile.png"},
             Case{"\"https://a/X/Zed_Profile.png\"", "https://a/X/Zed_Inventory.png", "https://a/X/Zed_Inventory_T.png",
                  "https://a/X/Zed_Profile.png"},
             Case{"\"https://a/1/7_Inventory.png\"", "https://a/1/7_Inventory.png", "https://a/1/7_Inventory_T.png",
                  "https://a/1/7_Profile.png"},
             Case{"nothing", own + "DefaultCharacter_Inventory.png", own + "DefaultCharacter_Inventory_T.png", ""},
             Case{"https://" + std::string(1 << 20, 'a'), own + "DefaultCharacter_Inventory.png",
                  own + "DefaultCharacter_Inventory_T.png", ""},
         }) {
        CharacterDisplay display{.thumbnail = c.thumbnail};
        EXPECT_EQ(display.GetNFTCardUrl(false), c.card);
        EXPECT_EQ(display.GetNFTCardUrl(true), c.transparentCard);
        EXPECT_EQ(display.profile_url(), c.profile);
        // This description overrides even a good thumbnail, and it takes effect after the card has
        // been asked for, so the earlier answer must not be kept.
        display.Description = "Duvavude Dadiz";
        EXPECT_EQ(display.GetNFTCardUrl(false), own + "DefaultCharacter_Inventory.png");
    }
}

TEST(CharacterDisplayConfig, PlayStylesHaveNamesOfTheirOwn) {
    TestApp app;
    auto config = SceneObject::Make()->Add<GameConfigManager>();
    // As long as no names are configured, the style itself is shown. Once there are some, a style
    // missing from them has no name at all.
    EXPECT_EQ(CharacterDisplayConfig::GetPlayStyleDisplayName("Server"), "Server");
    config->CharacterPlayStyleData.CharacterPlayStyle = {{"Server", "Big server"}};
    EXPECT_EQ(CharacterDisplayConfig::GetPlayStyleDisplayName("Server"), "Big server");
    EXPECT_TRUE(CharacterDisplayConfig::GetPlayStyleDisplayName("Pusher").IsNone());
}

TEST(GradeLevelMapping, FindsGradeAndTier) {
    TestApp app;
    // Each number is the last absolute tier of its grade, counted from 0. Tier 4 still belongs to
    // grade 0, and tier 5 opens grade 1, which is 2 when counted from 1; inside that grade it is 5
    // - 4 = 1. The flag decides whether results count from 0 (true) or from 1 (false).
    GradeLevelMappingData mapping{{{"0", 4}, {"1", 9}, {"2", 14}}};
    EXPECT_EQ(mapping.GetGradeFromAbsoluteTier(4, true), 0);
    EXPECT_EQ(mapping.GetGradeFromAbsoluteTier(5, false), 2);
    EXPECT_EQ(mapping.GetTierFromAbsoluteTier(5, false), 1);
    EXPECT_EQ(mapping.GetTierFromAbsoluteTier(4, false), 5);
    EXPECT_EQ(mapping.GetTierFromAbsoluteTier(4, true), 4);
    EXPECT_EQ(mapping.GetMaxGrade(false), 3);
    // An empty mapping gives -1 even when counting from 1; the shift isn't applied to it.
    EXPECT_EQ(GradeLevelMappingData().GetMaxGrade(false), -1);
    app.Expect("The following tier was not found within the Grades Level Mapping: 15");
    EXPECT_EQ(mapping.GetGradeFromAbsoluteTier(15, false), -1);
    app.Run(0.1);
}

TEST(RarityColors, AreFoundInAnyCase) {
    const CharacterRarityColorData champs;
    const GearRarityColorData gear;
    EXPECT_EQ(champs.GetRarityColor("LEGENDARY")->rarity, CharacterRarity::Legendary);
    EXPECT_EQ(gear.GetRarityColor("Legendary")->rarity, NFTRarity::LEGENDARY);
    // Null, not a default colour, so callers have to check.
    EXPECT_EQ(gear.GetRarityColor("NONE"), nullptr);
}

TEST(GearAbilityIconMap, AllAbilitiesShareOneIcon) {
    TestApp app;
    GearAbilityIconMap icons;
    app.Expect("Ability Icon Map is missing!");
    EXPECT_EQ(icons.GetIcon("any"), nullptr);
    app.Run(0.1);
    icons.abilityMap = {{gear::StatModifiers::Power, std::make_shared<Sprite>("power"), "Power"},
                        {gear::StatModifiers::Crit, std::make_shared<Sprite>("crit"), "Critical"}};
    // The text asked for doesn't matter: the first entry of the map gives the icon. Display names
    // are looked up by their key, and a missing key gives none.
    EXPECT_EQ(icons.GetIcon("any")->name, "power");
    EXPECT_EQ(icons.GetDisplayName(gear::StatModifiers::Crit), "Critical");
    EXPECT_TRUE(icons.GetDisplayName(gear::StatModifiers::Ace).IsNone());
}
