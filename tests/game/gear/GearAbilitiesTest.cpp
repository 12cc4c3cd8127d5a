/*
 * Checks the rules for gear: how abilities are read and scaled by grade, how templates are sorted
 * and found by name, and how slots and stats are mapped. The ability tests parse small JSON
 * definitions and ask them directly. The store tests hand answers to the shared GearModelInfo
 * through Answer, without a network, and then look items up. Several of them run the app briefly
 * before they look for a logged message.
 */
#include "game/character/CharacterModelInfoData.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gear/GearItem.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/GearUtility.h"
#include "game/ui/popup/PopUp.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace gear;

namespace {

GearAbilities Definition(const std::string& json) { return FromJson<GearAbilities>(json); }

}

TEST(GearAbilities, DurationFollowsTheGradeAndItsFactor) {
    struct Case {
        const char* definition;
        int grade;
        float seconds;
    };
    // The grade is an index into the list, and AddDuration multiplies what is found: 8 * 1.25 =
    // 10, while 7 * 1.5 = 10.5 comes out as 10. Without a list the duration is 0. A grade outside
    // the list takes the nearest end, so 9 gives the last value and -3 the first.
    for (const Case& c : {
             Case{R"({"durationByGrade": [4, 6, 8, 10, 12]})", 2, 8},
             Case{R"({"durationByGrade": [4, 6, 8, 10, 12], "statMods": {"AddDuration": 1.25}})", 2, 10},
             Case{R"({"durationByGrade": [7], "statMods": {"AddDuration": 1.5}})", 0, 10},
             Case{R"({"statMods": {"AddDuration": 1.5}})", 0, 0},
             // Grades come from other players.
             Case{R"({"durationByGrade": [4, 6]})", 9, 6},
             Case{R"({"durationByGrade": [4, 6]})", -3, 4},
         })
        EXPECT_EQ(Definition(c.definition).GetDuration(c.grade), c.seconds) << c.definition << c.grade;
}

TEST(GearAbilities, ChargesAreMultiplied) {
    EXPECT_EQ(Definition(R"({"StatMods": {"AddCharges": 1.5}})").GetAmmoModifier(), 1.5f);
    // The result is used as a factor, so without AddCharges it is 1, which changes nothing.
    EXPECT_EQ(Definition(R"({"StatMods": {"Power": 1.5}})").GetAmmoModifier(), 1);
}

TEST(GearAbilities, StatsKeepTheirOrderAndComeOnce) {
    // Older spellings are turned into the current names: agilityTemp becomes Mobility and
    // DropShotAccuracy becomes DropshotAccuracy. The output keeps the order of the input.
    StatMods mods = Definition(R"({"statMods": {"DropShotAccuracy": 2, "agilityTemp": 0.1, "Form": 0.1}})").StatMods;
    // Both small values were read from 0.1. Form is written as a float widened to a double, which
    // shows the extra digits, and Mobility isn't.
    EXPECT_EQ(WriteJson(mods), R"({"DropshotAccuracy":2.0,"Mobility":0.1,"Form":0.10000000149011612})");
    // Two spellings of one stat count as a duplicate. The definition is refused, so neither value
    // silently wins.
    EXPECT_THROW(Definition(R"({"StatMods": {"Mobility": 1, "AgilityTemp": 1}})"), JsonError);
    EXPECT_THROW(Definition(R"({"StatMods": {"EnergyFlow": 1, "EnergyDrainTemp": 1}})"), JsonError);
}

TEST(GearAbilities, KnowsWhatPlayersCanActivateAndWhomItHits) {
    GearAbilitiesData data{FromJson<decltype(GearAbilitiesData::SetMap)>(R"({
        "active": {"type": "ACTIVE", "target": "opponent"},
        "passive": {"type": "constant", "metadata": {"name": "Power"}, "target": "PLAYER"},
        "bonus": {"type": "CONSTANT", "metadata": {"name": "Big BONUS"}},
        "cooling": {"metadata": {"name": "Power"}, "cooldownByGrade": [10, 9]},
        "plain": {}
    })")};
    // An ability is active through its type, through a cooldown, or through a name that contains
    // "bonus" in any case. An ability with none of these, or an unknown id, is passive.
    for (auto [id, active] : {std::pair{"active", true},
                              {"passive", false},
                              {"bonus", true},
                              {"cooling", true},
                              {"plain", false},
                              {"unknown", false}})
        EXPECT_EQ(data.IsActiveAbility(id), active) << id;
    // The target decides: an opponent makes it a curse and the player a buff, whatever the case of
    // the word. Without a target it is neither.
    EXPECT_TRUE(data.IsCurse("active") && !data.IsBuff("active"));
    EXPECT_TRUE(data.IsBuff("passive") && !data.IsCurse("passive"));
    EXPECT_FALSE(data.IsBuff("plain") || data.IsCurse("plain") || data.IsBuff("unknown"));
}

TEST(GearTemplate, PlayStyleIsTheStyleElseTheTrait) {
    // A style of its own comes before the traits. Among the traits the name `Style` must match
    // exactly, so the lower-case one is passed over. Traits without a match give a dash.
    for (auto [json, style] :
         {std::pair{R"({"style": "Server", "traits": [{"name": "Style", "value": "Pusher"}]})", "Server"},
          {R"({"traits": [{"name": "style"}, {"name": "Style", "value": "Pusher"}]})", "Pusher"},
          {R"({"traits": [{"name": "style", "value": "Pusher"}]})", "-"},
          {"{}", ""}})
        EXPECT_EQ(FromJson<GearModelInfoData>(json).GetPlaystyle(), style) << json;
}

namespace {

// The app is declared before the store, so it exists by the time the shared instance is asked for.
struct Store {
    TestApp app;
    GearModelInfo& store = *GearModelInfo::Instance();

    void Answer(int code, const std::string& templates = "{}") {
        store.HandleGearModelInfo(code, FromJson<OrderedMap<std::string, GearModelInfo::Template>>(templates));
    }
};

}

TEST(GearModelInfo, SortsTheTemplatesByTheirType) {
    Store test;
    bool loadedBefore = true;
    // The listener notes the flag at the moment of the event. It is still false then and true
    // after the call, so listeners must not rely on it.
    auto listening =
        GearModelInfo::OnTemplatesDataLoaded->Add([&] { loadedBefore = *GearModelInfo::AreAllTemplatesDataLoaded; });
    // The type is matched without regard to case and decides where a template goes. `GEAR` fills
    // the gear list, `Champ_Template` the champs, and `PASS` isn't counted as gear although it
    // shares the name Cap.
    test.Answer(200, R"({"b": {"name": "Cap", "type": "GEAR", "display": {"name": "A cap"}, "setId": "SUN",
                               "abilities": [{"gearAbilityId": "power", "condition": "None", "magnitude": 0.1}]},
                         "a": {"name": "Dadiz", "type": "Champ_Template", "subType": "Body", "rarity": "RARE"},
                         "c": {"name": "Cap", "type": "PASS"}})");
    EXPECT_FALSE(loadedBefore);
    EXPECT_TRUE(*GearModelInfo::AreAllTemplatesDataLoaded);
    ASSERT_EQ(test.store.GearTemplateData.size(), 1u);
    EXPECT_EQ(test.store.GetChampTemplateByKeys("Body", "RARE", "")->Name, "Dadiz");
    EXPECT_EQ(test.store.GetChampTemplateByKeys("Body", "rare", ""), nullptr);

    EXPECT_EQ(test.store.GetGearDisplayName("Cap"), "A cap");
    EXPECT_TRUE(test.store.GetGearDisplayName("cap").IsNone());
    EXPECT_EQ(test.store.GenerateGearTemplate("cap", 3), nullptr);
    EXPECT_EQ(test.store.GenerateGearTemplate("Cap", 3)->Grade, 3);
    // This lookup ignores case, unlike GetGearDisplayName and GenerateGearTemplate above, which
    // find nothing for `cap`.
    auto [gear, record] = test.store.GenerateGearInfoData("cap", 2);
    EXPECT_EQ(gear->Name, "Cap");
    EXPECT_EQ(record->grade, 2);
    EXPECT_EQ(record->nftSetId, "SUN");
    EXPECT_EQ(WriteJson(record->GearAbilities), R"([{"Gear_Ability_Id":"power","Condition":"None","Magnitude":0.1}])");
    // An unknown name still gives a record, with 5 as its highest grade.
    EXPECT_EQ(test.store.GenerateGearInfoData("none", 2).record->maxGradeCount, 5);
}

TEST(GearModelInfo, AFailedFetchKeepsWhatWasThere) {
    Store test;
    // The failure with 503 shows a message through a popup, so one has to exist.
    SceneObject::Make()->Add<ui::PopUp>();
    test.Answer(200, R"({"a": {"name": "Cap", "type": "Gear"}})");
    test.app.Expect("Error while fetching Gear NFT templates 400");
    test.Answer(400);
    test.app.Run(0.1);
    EXPECT_TRUE(test.app.Logged("Error while fetching Gear NFT templates 400"));
    // A 400 is logged without a message to the player. The 503 below shows one, with the code
    // added at its end.
    EXPECT_EQ(ui::PopUp::lastUsedConfig->message, "");
    test.Answer(503);
    EXPECT_EQ(ui::PopUp::lastUsedConfig->message,
              "Something went wrong. Contact support@darize.example if the issue persists.503");
    // Both failed answers carried an empty set of templates, which must not replace the stored
    // ones.
    EXPECT_NE(test.store.FindGear("Cap"), nullptr);
}

TEST(GearModelInfo, ReadsSetsAndAbilitiesFromTheStaticData) {
    Store test;
    gameContent::KeyValuePairData pairs{{{"X_GEAR_ABILITIES_2", R"({"power": {"target": "PLAYER"}})"},
                                         {"GEAR_SET_ABBREVIATION", R"({"SUN": {"Name": "Sunday Club", "Req": 4}})"}}};
    test.store.SetGearAbilitiesModelInfo(pairs);
    test.store.SetGearSetModelInfo(pairs);
    EXPECT_TRUE(test.store.GearAbilityData.IsBuff("power"));
    EXPECT_EQ(test.store.GearSetData.GetDataWithKey("SUN")->Req, 4);
    EXPECT_EQ(test.store.GearSetData.GetDataWithKey("sun"), nullptr);

    test.app.Expect("Error while fetching Gear Sets");
    // Pairs without the key for sets are reported as an error, and the sets read before stay.
    test.store.SetGearSetModelInfo({});
    EXPECT_NE(test.store.GearSetData.GetDataWithKey("SUN"), nullptr);
    test.app.Run(0.1);
    EXPECT_TRUE(test.app.Logged("Error while fetching Gear Sets"));
}

TEST(GearUtility, NamesSlots) {
    EXPECT_EQ(GearUtility::ConvertToGearCategory(GearSubType::Feet), GearCategory::HAND);
    // A value outside the enum falls back to the racket, as it does for locations below. Text is
    // stricter: `feet` in lower case gives an empty name.
    EXPECT_EQ(GearUtility::ConvertToGearCategory(GearSubType(7)), GearCategory::RACKET);
    EXPECT_EQ(GearUtility::GetGearSubTypeBiName("Headwear"), "headwear_gear");
    EXPECT_EQ(GearUtility::GetGearSubTypeBiName("Feet"), "hands_feet_gear");
    EXPECT_EQ(GearUtility::GetGearSubTypeBiName("feet"), "");
    EXPECT_EQ(GearLocationString::GetString(GearLocation::HeadAccessories), "Headwear");
    EXPECT_EQ(GearLocationString::GetString(GearLocation(9)), "Racket");
}

TEST(GearItem, ItsListsOfStatsMustMatch) {
    TestApp app;
    GearAbilityInstance ability;
    ability.ID = "a1";
    // The two lists are read side by side, so Serve takes the second value. With two stats and one
    // value nothing is paired, not even the first, and the map stays empty. The build can be
    // repeated once the lengths match.
    ability.statMod_Categories = {GearItemStat::Rally, GearItemStat::Serve};
    ability.statMod_Values = {2};
    ability.BuildStatModDict();
    EXPECT_TRUE(ability.statMods.empty());
    ability.statMod_Values = {2, 3};
    ability.BuildStatModDict();
    EXPECT_EQ(ability.statMods.at(GearItemStat::Serve), 3);
    app.Run(0.1);
    // The message comes from the first build, which had one value too few.
    EXPECT_TRUE(app.Logged("statMod Dictionary not initialized for a1."));
}
