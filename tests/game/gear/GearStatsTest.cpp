/*
 * Checks the analytics event that GearStatsUpdateBi sends when gear is new or upgraded. The
 * templates and abilities are put into the shared store, a GearAbilityManager is placed in the
 * scene, and an item made by ChampTest is reported. The fake analytics keeps what was sent as one
 * line of text, while the report's own parameter maps show single fields. The second test looks at
 * the manager instead, to see which champ the report was worked out for.
 */
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearStatsUpdateBi.h"
#include "tests/game/character/ChampTest.h"

using gear::GearStatsUpdateBi;

namespace {

class ScrapRewards : public ItemFees {
public:
    // Costs that exist but are empty, so that the report has a list to write, if one without
    // entries.
    Fee GetGearScrapRewardsLists(const CharacterModelInfoData&) const override {
        return std::make_shared<gameContent::Costs>();
    }
};

}

TEST_F(ChampTest, AnalyticsHearOfNewAndUpgradedGear) {
    auto analytics = bi::FakeStrellBi::Use();
    auto& templates = *gear::GearModelInfo::Instance();
    templates.GearAbilityData.SetMap = FromJson<decltype(gear::GearAbilitiesData::SetMap)>(R"({
        "power": {"StatMods": {"Power": 1}, "Target": "PLAYER", "Type": "CONSTANT", "Metadata": {"Name": "Power"}},
        "boost": {"StatMods": {"Power": 1}, "Target": "PLAYER", "Metadata": {"Name": "Bonus Power"}},
        "hex": {"StatMods": {"Power": -1}, "Target": "OPPONENT", "Type": "CONSTANT", "Metadata": {"Name": "Hex"}}})");
    auto bat = std::make_shared<gear::GearModelInfoData>();
    bat->Name = "bat";
    bat->Rarity = "LEGENDARY";
    bat->SetId = "SUN";
    // The report shows 0.125 as 12.5%. The set's 0.25 isn't added to it.
    bat->Abilities = {{"power", "None", 0.125}, {"power", "Set Match", 0.25}};
    templates.GearTemplateData = {bat};
    SceneObject::Make()->Add<gear::GearAbilityManager>();

    CharacterModelInfoData racket = *ReadItem("bat-1 GEAR Server");
    // The three ids differ from each other, so a mix-up of fields would show in the text.
    racket.nft->id = 31;
    racket.nft->nftIndex = 8;
    racket.nft->nftId = "token-8";
    racket.nft->rarity = "LEGENDARY";
    racket.gearSubType = "Racket";
    racket.seasonId = 4;
    racket.nftSetId = "SUN";
    racket.nftTemplateName = "bat";
    // The item lists which abilities it has; the magnitudes come from the template "bat". The last
    // id is in no table and must not stop the report.
    racket.GearAbilities = {{"power", "None"}, {"boost", "Grade 2"}, {"unknown", "Grade 3"}};
    GearStatsUpdateBi report;
    report.SendGearStatsBi(racket, true);
    EXPECT_EQ(analytics->Sent().back(),
              "gear_stats_update str_field0=update str_field1=default str_field10=player power : 12.5% "
              "str_field11=null str_field13=31 str_field2=gear_credit str_field20=tessivo.ralvanto str_field23=8 "
              "str_field3=token-8 str_field4=racket_gear str_field5=4 str_field6=SUN str_field7=activatable "
              "str_field9=Server int_field16=4 int_field2=0 int_field7=1 float_field12=5");

    // With rewards to ask for, the scrap field turns from null into an empty list.
    ItemFees::Current = std::make_shared<ScrapRewards>();
    racket.GearAbilities = {{"hex", "Grade 2"}};
    // The flag tells a new item from an upgraded one and changes the two texts that name the
    // occasion. The report is reused, so its maps must be overwritten and keep nothing of the
    // first call.
    report.SendGearStatsBi(racket, false);
    EXPECT_EQ(report.strParams.At(bi::Str1), "stats_updated");
    EXPECT_EQ(report.strParams.At(bi::Str2), "gear_level_up");
    EXPECT_EQ(report.strParams.At(bi::Str7), "passive");
    EXPECT_EQ(report.strParams.At(bi::Str11), "[]");
    EXPECT_EQ(report.intParams.At(bi::Int2), 1);
}

TEST_F(ChampTest, GearIsReportedWithTheBonusOfTheSelectedChamp) {
    auto engine = SceneObject::Make()->Add<gear::GearAbilityManager>();
    CharacterDataHandler::SelectedCharacter = ReadItem("rex NFT Server");
    // The item is empty because the champ alone matters here: sending the report makes the manager
    // take the selected champ as its player.
    GearStatsUpdateBi().SendGearStatsBi({}, true);
    EXPECT_EQ(engine->PlayerInfo, *CharacterDataHandler::SelectedCharacter);
}
