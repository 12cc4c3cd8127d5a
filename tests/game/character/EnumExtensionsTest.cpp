/*
 * Tests the conversions from game enums and champ data to places, display names and analytics
 * text. Modes are sent to a placement and back, which shows where two modes share one place. The
 * champ tests fill the store and the gear tables first, since the text is put together from both
 * the champ and those shared tables. Champs with nothing to report give a fixed text such as "-1"
 * or "[]".
 */
#include "game/character/EnumExtensions.h"

#include "game/gameContent/data/GameModes.h"
#include "game/gear/GearAbilityManager.h"
#include "tests/game/character/ChampTest.h"

using core::EnumExtensions;
using namespace gameContent;

TEST(EnumExtensions, ModesHaveNamesAndPlaces) {
    for (SelectModeType mode : EnumValues<SelectModeType>())
        EXPECT_EQ(EnumExtensions::GetGameMode(EnumExtensions::GetPlacementLocation(mode)), mode);
    // The way back is not exact for two modes, because their placements are shared: Mission
    // returns as OneVsOne and BullseyeMultiEntry as BullseyeFFA.
    for (EventSelectModeType mode : EnumValues<EventSelectModeType>()) {
        auto expected = mode == EventSelectModeType::Mission              ? EventSelectModeType::OneVsOne
                        : mode == EventSelectModeType::BullseyeMultiEntry ? EventSelectModeType::BullseyeFFA
                                                                          : mode;
        EXPECT_EQ(EnumExtensions::GetEventGameMode(EnumExtensions::GetPlacementLocation(mode)), expected);
    }
    EXPECT_EQ(EnumExtensions::GetGameMode(PlacementLocation::QuickPlay), SelectModeType::OneVsOne);
    EXPECT_EQ(EnumExtensions::GetDisplayName(SelectModeType::Battle), "Racket Battle");
    EXPECT_EQ(EnumExtensions::GetDisplayName(EventSelectModeType::Battle), "Battle");
    EXPECT_EQ(EnumExtensions::GetDisplayName(EventTier::MidTier), "Mid Tier");
    // A placement without a mode and enum values outside the known range must throw, not yield a
    // default.
    EXPECT_THROW(EnumExtensions::GetGameMode(PlacementLocation::Tournament), std::out_of_range);
    EXPECT_THROW(EnumExtensions::GetDisplayName(SelectModeType(99)), std::out_of_range);
    EXPECT_THROW(EnumExtensions::GetDisplayName(EventTier(3)), std::out_of_range);
}

TEST(EnumExtensions, ResultsHaveWordsForAnalytics) {
    // Results without a word of their own, even a number outside the enum such as 42, count as
    // "pending".
    for (auto [result, word] : {std::pair(GameResult::WIN, "won"),
                                {GameResult::AWAITING_RESULT, "waiting_for_result"},
                                {GameResult::INTERNET_DISCONNECTED, "pending"},
                                {GameResult::unknown, "pending"},
                                {GameResult(42), "pending"}})
        EXPECT_EQ(EnumExtensions::GetResultState(result), word);
}

TEST_F(ChampTest, AnalyticsReadChampsAsText) {
    Own({"rex DEFAULT", "cap GEAR"});
    // Only the cap is in the store, so it alone has a grade to find; the sock is reported with
    // grade 0.
    Store().FindGear("cap")->grade = 3;
    CharacterModelInfoData champ;
    EXPECT_EQ(EnumExtensions::GetEquippedGearIds(champ), "-1");
    EXPECT_EQ(EnumExtensions::GetGearGrades(champ), "-1");
    EXPECT_EQ(EnumExtensions::GetCharacterStatsString(champ), "[]");

    // The ids and the count cover all three pieces, but the grades take just the first of each
    // slot, so "hat" has none. The empty racket slot adds nothing.
    champ.gearSlots = {{.gearSubType = "Headwear", .gears = {"cap", "hat"}},
                       {.gearSubType = "Racket"},
                       {.gearSubType = "Feet", .gears = {"sock"}}};
    // The values are text here, yet they must come out in the JSON as bare numbers, 12 and 3.5.
    champ.currentattributes = {{"power", "12", "number"}, {"crit", "3.5", "number"}};
    EXPECT_EQ(EnumExtensions::GetEquippedGearIds(champ), "headwear:cap,headwear:hat,feet:sock");
    EXPECT_EQ(EnumExtensions::GetEquippedGearCount(champ), 3);
    EXPECT_EQ(EnumExtensions::GetGearGrades(champ), "cap:3,sock:0");
    EXPECT_EQ(
        EnumExtensions::GetCharacterStatsString(champ),
        R"([{"name":"power","value":12,"displayType":"number"},{"name":"crit","value":3.5,"displayType":"number"}])");
    EXPECT_EQ(EnumExtensions::GetAttributesString(champ.currentattributes), "power : 12,crit : 3.5,");
}

TEST_F(ChampTest, AnalyticsReadWhatGearAlwaysDoes) {
    auto cap = std::make_shared<gear::GearModelInfoData>();
    cap->Name = "cap";
    // Amounts are fractions: 0.125 is written as 12.5%.
    cap->Abilities = {{"power", "None", 0.125}, {"crit", "None", 0.5}};
    auto& templates = *gear::GearModelInfo::Instance();
    templates.GearTemplateData = {cap};
    auto power = std::make_shared<gear::GearAbilities>();
    power->Target = "PLAYER";
    power->Metadata.Name = "Power";
    // Only "power" is described here. The "crit" ability therefore has no target or name in the
    // result, and just " : 50%" is left of it.
    templates.GearAbilityData.SetMap["power"] = power;
    SceneObject::Make()->Add<gear::GearAbilityManager>();

    CharacterModelInfoData item;
    EXPECT_EQ(EnumExtensions::GetGearStatsConfig(item), "-1");
    item.nftTemplateName = "cap";
    // The "Grade 2" entry must be left out, as the text covers only abilities whose second field
    // is "None".
    item.GearAbilities = {{"power", "None"}, {"power", "Grade 2"}, {"crit", "None"}};
    EXPECT_EQ(EnumExtensions::GetGearStatsConfig(item), "player power : 12.5%, : 50%");
}
