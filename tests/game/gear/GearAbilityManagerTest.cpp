/*
 * Checks how GearAbilityManager turns worn gear and a champ's own template into stat changes for
 * both sides of a match, and how screens and the debug menu read them. Most tests go through
 * Match: Item puts a template into the shared GearModelInfo store and returns the worn piece that
 * names it, Build dresses a champ in such pieces and hands him to the manager, and the test then
 * reads the totals or the maps behind them. The player's side has to be built before the
 * opponent's. Towards the end the invented abilities give way to shipped data.
 */
#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/lifetime/ServiceLocator.h"
#include "game/common/remoteconfig/EngineRemoteConfigService.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace gear;
using character::CharacterModelInfoData;
using character::MicroGearModel;
using Stat = StatModifiers;

namespace {

/// A match's engine with gear that each test describes: "Power+", "Crit-" are passive abilities worth 1 per magnitude,
/// a buff and a curse; "boost" is one to activate.
struct Match {
    // Declared first, so it is constructed before the store is fetched and the manager is made,
    // and destroyed after them.
    TestApp app;
    GearModelInfo& store = *GearModelInfo::Instance();
    GearAbilityManager gear;

    Match() {
        ServiceLocator::Instance().Register<IRemoteConfigService>(std::make_shared<EngineRemoteConfigService>());
        // Replaces the whole table. An ability's StatMods number is multiplied by the magnitude
        // that an item gives it, so "Power+" of 0.16 changes Power by 0.5 × 0.16 = 0.08. Target
        // names the side that the change lands on: an OPPONENT ability on the player's item works
        // on the other side.
        store.GearAbilityData.SetMap = FromJson<decltype(GearAbilitiesData::SetMap)>(R"({
            "Power+": {"StatMods": {"Power": 0.5}, "Target": "PLAYER", "Type": "CONSTANT"},
            "Crit+": {"StatMods": {"Crit": 1}, "Target": "PLAYER", "Type": "CONSTANT"},
            "Crit-": {"StatMods": {"Crit": -1}, "Target": "OPPONENT", "Type": "CONSTANT"},
            "Defense-": {"StatMods": {"CurseDefense": -1}, "Target": "OPPONENT", "Type": "CONSTANT"},
            "boost": {"StatMods": {"Rally": 1, "Serve": 2}, "Target": "PLAYER", "Type": "ACTIVE",
                      "DurationByGrade": [1, 2, 3, 4, 5]},
            "bonus": {"StatMods": {"Rally": 1}, "Target": "PLAYER", "Type": "CONSTANT",
                      "Metadata": {"Name": "Bonus Rally"}}
        })");
    }

    /// A template with these abilities, and a gear item of it.
    MicroGearModel Item(const std::string& name, std::vector<Ability> abilities, int grade = 0) {
        // Style and SetId are the same for all items made here, so tests of the style bonus and
        // the set bonus vary the champ or the number of items instead. A worn piece refers to its
        // template by name, so items with different abilities need different names within a test.
        auto item = std::make_shared<GearModelInfoData>();
        item->Name = name;
        item->Style = "Server";
        item->SetId = "SUN";
        item->Abilities = std::move(abilities);
        store.GearTemplateData.push_back(item);
        return {.templateName = name, .grade = grade, .gearId = "id-" + name};
    }

    static std::shared_ptr<CharacterModelInfoData> Champ(std::vector<MicroGearModel> gear,
                                                         const std::string& style = "Pusher") {
        // The traits carry the values that a champ template repeats in SubType and Style. Without
        // such a template in the store the champ adds nothing to his gear.
        auto champ = std::make_shared<CharacterModelInfoData>();
        champ->nft = std::make_shared<character::CharacterDisplayConfig>();
        champ->nft->traits = {{"Style", style, {}}, {"Character", "Dadiz", {}}};
        champ->maxGradeCount = 5;
        champ->SetGameplayGear(std::move(gear));
        return champ;
    }

    void Build(bool isPlayer, std::vector<MicroGearModel> items, const std::string& style = "Pusher") {
        // The first flag picks the side and the second asks for match values rather than those of
        // a screen, so results are read back with the same two flags in GetStatModification. The
        // last two stay off: one also works out the next grade, the other leaves the champ's own
        // abilities out.
        gear.InitializeGearAbilities(Champ(std::move(items), style), isPlayer, true, false, false);
    }
};

}

TEST(GearAbilityManager, AbilitiesOfOneStatAddUpAsFarAsTheGradeAllows) {
    Match match;
    // Grades count from 0, so grade 1 unlocks the ability marked "Grade 2" but not "Grade 4": 0.5
    // × 1 + 0.5 × 0.16 = 0.58. Had the last one counted too, the sum would be 0.66.
    auto cap = match.Item("Cap", {{"Power+", "None", 1}, {"Power+", "Grade 2", 0.16}, {"Power+", "Grade 4", 0.16}}, 1);
    match.Build(true, {cap});
    EXPECT_EQ(match.gear.GetStatModification(Stat::Power, true, true), 0.58f);
    // Abilities of one item that change the same stat share one holder, so whoever walks the
    // holders finds the item's sum and not its parts.
    const auto& holders = match.gear.playerGearStatMods.begin()->second;
    ASSERT_EQ(holders.size(), 1u);
    EXPECT_EQ(holders[0].statsAffected[0].second, 0.58f);
    EXPECT_EQ(holders[0].gearId, "id-Cap");

    match.gear.InitializeGearAbilities(match.Champ({cap}), true, false, false, false);
    EXPECT_EQ(match.gear.GetStatModification(Stat::Power, true, false), 0.5f) << "screens leave grades out";
}

TEST(GearAbilityManager, ActivatableAbilitiesWaitAndTakeTheBonus) {
    Match match;
    match.Build(true, {match.Item("Cap", {{"boost", "None", 2}, {"bonus", "None", 0.5}, {"Crit+", "None", 1}}),
                       match.Item("Hat", {{"Crit+", "None", 1}})});
    // Neither boost nor its bonus counts until the ability is activated, so Rally stays 0. The
    // Crit of both items is passive and adds up to 2.
    EXPECT_EQ(match.gear.GetStatModification(Stat::Rally, true, true), 0);
    EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, true, true), 2);
    auto& activated = match.gear.PlayerActivatedStatMods;
    // One entry for each item. Cap lists its boost and leaves its passive Crit out; Hat has
    // nothing to activate.
    ASSERT_EQ(activated.Size(), 2u);
    const auto& boost = activated.begin()->second;
    ASSERT_EQ(boost.size(), 1u);
    // Rally gets 1 × 2 from boost and 1 × 0.5 from bonus, 2.5 in all. Serve gets 2 × 2 = 4,
    // because bonus names no Serve.
    EXPECT_EQ(boost[0].statsAffected, (std::vector<std::pair<Stat, float>>{{Stat::Rally, 2.5f}, {Stat::Serve, 4}}));
    EXPECT_EQ((activated.begin() + 1)->second[0].ability->Target, "PLAYER")
        << "gear without one shows its passive ones";
    EXPECT_EQ(match.gear.GetAffectedStatModifiers(true), std::vector{Stat::Crit});
}

TEST(GearAbilityManager, ASetNeedsFourItems) {
    for (auto [count, crit] : {std::pair{3, 0.0f}, {4, 4.0f}}) {
        Match match;
        std::vector<MicroGearModel> items;
        // Each piece has a template of its own and shares the set "SUN", so it takes four
        // different items, and not four of a kind, to pass here.
        for (int i = 0; i < count; ++i) items.push_back(match.Item(std::to_string(i), {{"Crit+", "Set Match", 1}}));
        match.Build(true, items);
        EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, true, true), crit);
        // The bonus of 1 from each of the four pieces is in the total and in the set's share,
        // while the base stays 0. A screen can therefore show base and bonus side by side without
        // counting anything twice.
        EXPECT_EQ(match.gear.GetSetBonusStatModification(Stat::Crit), crit);
        EXPECT_EQ(match.gear.GetBaseStatModification(Stat::Crit, true), 0);
        // Asked about "OWL", the answer turns on the four worn pieces; asked about "SUN", three
        // are enough.
        EXPECT_EQ(match.gear.ApplySetBonus({"", "Set Match"}, true, true, "OWL"), count == 4);
        EXPECT_TRUE(match.gear.ApplySetBonus({"", "Set Match"}, true, true, "SUN"));
    }
}

TEST(GearAbilityManager, TheStyleBonusNeedsTheChampsStyle) {
    for (auto [style, crit] : {std::pair{"Server", 1.0f}, {"Pusher", 0.0f}}) {
        Match match;
        // The item's own style is "Server", so the condition holds for the "Server" champ and
        // fails for the "Pusher" one, although both wear the same piece.
        match.Build(true, {match.Item("Cap", {{"Crit+", "Playstyle", 1}})}, style);
        EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, true, true), crit);
        EXPECT_EQ(match.gear.GetStyleBonusStatModification(Stat::Crit), crit);
    }
}

TEST(GearAbilityManager, TheChampsOwnAbilitiesGrowWithItsGrade) {
    Match match;
    auto body = std::make_shared<GearModelInfoData>();
    body->SubType = "Dadiz";
    body->Rarity = "COMMON";
    body->Style = "Pusher";
    body->GradeStep = 0.5f;
    body->TuningMod = 1.33333333;
    // The second id has no entry in the ability table. It is skipped with a log message, and the
    // ability before it still counts.
    body->Abilities = {{"Crit+", "None", 0.1}, {"missing", "None", 1}};
    match.store.ChampTemplateData = {body};
    auto champ = match.Champ({});
    champ->grade = 2;
    match.gear.InitializeGearAbilities(champ, true, true, false, false);
    // The magnitude of 0.1 has grown to 0.583 at grade 2. The comparison is exact, so a change in
    // how the result is rounded fails here as well as a change in the growth.
    EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, true, true), 0.583f);
    EXPECT_EQ(match.gear.playerGearStatMods.begin()->second[0].gearId, "champ");
    // Gear without an activatable ability lists its passive ones in this map; the champ's own
    // abilities stay out of it.
    EXPECT_TRUE(match.gear.PlayerActivatedStatMods.IsEmpty());
    match.app.Run(0.1);
    EXPECT_TRUE(match.app.Logged("Could Not Find GearAbility for GearAbilityId: missing of PLAYER."));

    // With the fourth argument set, one call fills both sides from the same champ: the player's
    // with his present grade, the opponent's with the next. A screen compares the two this way, so
    // no real opponent may be read from the manager after such a call.
    match.gear.InitializeGearAbilities(champ, true, false, true, false);
    EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, true, false), 0.583f);
    EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, false, false), 0.7f) << "one grade higher";
    // The last argument leaves the champ's own abilities out, and as he wears nothing, the total
    // is 0.
    match.gear.InitializeGearAbilities(champ, true, true, false, true);
    EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, true, true), 0);
}

TEST(GearAbilityManager, CursesStopAtWhatThePlayersOwnGearChanges) {
    Match match;
    auto curse = match.Item("Curse", {{"Crit-", "None", 1}, {"Defense-", "None", 1}});
    // The player comes first: his build empties both sides, and the opponent's curse is weighed
    // against what the player's gear already changes. Here that is Crit, so the curse is dropped
    // entirely and not subtracted, which would give 2.
    match.Build(true, {match.Item("Cap", {{"Crit+", "None", 3}})});
    match.Build(false, {curse});
    EXPECT_EQ(match.gear.GetStatModification(Stat::Crit, true, true), 3);
    EXPECT_FALSE(match.gear.cursedStatModsPlay.Has(Stat::Crit));

    match.Build(true, {});
    match.Build(false, {curse});
    // With no Crit gear of his own the player takes the curse in full, both in his total and in
    // the separate record of curses.
    EXPECT_EQ(match.gear.playerStatMods[Stat::Crit], -1);
    EXPECT_EQ(match.gear.cursedStatModsPlay[Stat::Crit], -1);
    // The other half of the same item, a curse on CurseDefense, leaves no record on the player's
    // side.
    EXPECT_FALSE(match.gear.cursedStatModsPlay.Has(Stat::CurseDefense));

    // The player's curses always reach the opponent.
    match.Build(true, {curse});
    match.Build(false, {match.Item("Hat", {{"Crit+", "None", 3}})});
    // The opponent's own gear gives him no such shelter: 3 - 1 = 2, and the curse is recorded
    // although Hat changes Crit.
    EXPECT_EQ(match.gear.opponentStatMods[Stat::Crit], 2);
    EXPECT_EQ(match.gear.cursedStatModsOpp[Stat::Crit], -1);
    EXPECT_EQ(match.gear.GetAffectedStatModifiers(false), (std::vector{Stat::Crit, Stat::CurseDefense}));
    match.Build(true, {});
    EXPECT_TRUE(match.gear.OpponentActivatedStatMods.IsEmpty()) << "a player build clears both sides";
}

TEST(GearAbilityManager, DefenseWeakensCursesOnly) {
    GearAbilityManager gear;
    gear.playerStatMods.Add(Stat::Power, 0.3f);
    // The total of 0.3 already contains this curse, so without a defense it is returned as it
    // stands. A defense of 0.5 gives half of the curse back: 0.3 + 0.5 × 0.2 = 0.4.
    gear.cursedStatModsPlay.Add(Stat::Power, -0.2f);
    EXPECT_FLOAT_EQ(gear.GetStatModification(Stat::Power, true, true), 0.3f);
    gear.playerStatMods.Add(Stat::CurseDefense, 0.5f);
    EXPECT_FLOAT_EQ(gear.GetStatModification(Stat::Power, true, true), 0.4f);
    // A stat that neither map holds reads as 0.
    EXPECT_EQ(gear.GetStatModification(Stat::Crit, true, true), 0);
}

TEST(GearAbilityManager, ActivatedAbilitiesComeAndGo) {
    TestApp app;
    GearAbilityManager gear;
    // Starts an ability, reads the stat and ends the ability again. The result is the value in
    // between; what the ending left in the maps is for the caller to check.
    auto during = [&](const char* target, float value, Stat stat = Stat::Power) {
        bool isPlayer = std::string_view(target) == "PLAYER";
        gear.UpdateStatModification(stat, target, value, false);
        float active = gear.GetStatModification(stat, isPlayer, true);
        gear.UpdateStatModification(stat, target, value, true);
        return active;
    };
    gear.playerStatMods.Add(Stat::Power, 0.25f);
    EXPECT_EQ(during("PLAYER", 0.5f), 0.75f);
    EXPECT_EQ(gear.playerStatMods[Stat::Power], 0.25f);
    // Add sums with the entry that is there: 0.25 - 0.5 = -0.25. The ability lifts that to 0.25,
    // and its end would bring back -0.25, but the entry is removed instead.
    gear.playerStatMods.Add(Stat::Power, -0.5f);
    EXPECT_EQ(during("PLAYER", 0.5f), 0.25f);
    EXPECT_FALSE(gear.playerStatMods.Has(Stat::Power)) << "what falls below 0 goes";

    auto curse = [&](bool ended) { gear.UpdateStatModification(Stat::Traction, "PLAYER", -2, ended); };
    curse(false);
    // A running curse is exempt from that removal. The total is -2 + 3 = 1 meanwhile, and at the
    // end 1 - 3 = -2 has to stay, or the curse would be gone before its time.
    EXPECT_EQ(during("PLAYER", 3, Stat::Traction), 1);
    EXPECT_EQ(gear.playerStatMods[Stat::Traction], -2) << "the other side's curse outlasts an ability of his own";
    // Now the curse ends first: -2 + 3 = 1, then 3 without the curse, then 0 without the ability.
    // The two may end in either order.
    gear.UpdateStatModification(Stat::Traction, "PLAYER", 3, false);
    curse(true);
    gear.UpdateStatModification(Stat::Traction, "PLAYER", 3, true);
    EXPECT_EQ(gear.playerStatMods[Stat::Traction], 0) << "and leaves nothing behind";

    // A curse that has ended takes the value back to 0 but keeps its key in both of the opponent's
    // maps.
    EXPECT_EQ(during("OPPONENT", -0.5f), -0.5f);
    EXPECT_EQ(gear.opponentStatMods[Stat::Power], 0);
    EXPECT_TRUE(gear.opponentStatMods.Has(Stat::Power) && gear.cursedStatModsOpp.Has(Stat::Power));
    // Both maps are emptied so that the keys of the former curse don't count as an earlier effect.
    // With Power from his own gear the opponent isn't touched by the curse, and its end must not
    // hand him 0.5 that he never lost.
    gear.opponentStatMods = gear.cursedStatModsOpp = {};
    gear.opponentStatMods.Add(Stat::Power, 2);
    EXPECT_EQ(during("OPPONENT", -0.5f), 2) << "the opponent's own gear changes it already";
    EXPECT_EQ(gear.opponentStatMods[Stat::Power], 2);
    EXPECT_EQ(during("OPPONENT", 0.5f, Stat::CurseDefense), 0.5f);
    EXPECT_EQ(gear.opponentStatMods[Stat::CurseDefense], 0) << "it ends like any other";
}

TEST(GearAbilityManager, WritesTheFinalStats) {
    TestApp app;
    GearAbilityManager gear;
    gear.UpdateStatJson(Stat::Power, true, 0.12345f);
    gear.UpdateStatJson(Stat::Crit, true, 1);
    // The texts are made by this call from the values gathered so far. Fractions are written with
    // three decimals, 0.12345 as 0.123, and a side that got no values becomes null.
    gear.CreateStatJSONs();
    EXPECT_EQ(gear.PlayerJSON, R"({"Power":0.123,"Crit":1.0})");
    EXPECT_EQ(gear.OpponentJSON, "null");
    // A second value for a stat replaces the first and isn't added to it.
    gear.UpdateStatJson(Stat::Power, true, 0.5f);
    EXPECT_EQ(gear.PlayerStatsJson[Stat::Power], 0.5f);
}

TEST(GearAbilityManager, Curves) {
    struct Case {
        float value, result;
    };
    // From -1 to 2 these values pass unchanged. Far outside they are held back, 9 to 2.0711 and -9
    // to -1.0443, so an extreme stat can't run away. The results are given to four decimals, hence
    // the tolerance.
    for (auto [value, result] : {Case{0.5f, 0.5f}, {2, 2}, {9, 2.0711f}, {-1, -1}, {-9, -1.0443f}})
        EXPECT_NEAR(GearAbilityManager::ExpErp(0, 1, 0, 1, 0.5f, -4, 4, value), result, 1e-4f) << value;
    // This curve doesn't start at 0, and it has a ceiling: 5 and 50 give the same result.
    for (auto [value, result] : {Case{0, 1.0180f}, {0.5f, 1.5027f}, {1, 2.0787f}, {5, 4.9197f}, {50, 4.9197f}})
        EXPECT_NEAR(GearAbilityManager::ExErp_Frac(value), result, 1e-4f) << value;
}

TEST(GearAbilityManager, ScreensShowPercentAndLevel) {
    Match match;
    // These magnitudes pin down the rounding: 0.15 is five times 0.03, which gives level 1, and
    // yet it shows level 6 just as 0.16 does.
    for (auto [magnitude, level] : {std::pair{0.06, 2}, {0.03, 1}, {0.16, 6}, {0.15, 6}}) {
        GearModelInfoData cap;
        // The second ability has a grade condition and is left out when no owned item is given;
        // its magnitude of 5 would swamp the result.
        cap.Abilities = {{"Crit+", "None", magnitude}, {"Crit+", "Grade 2", 5}};
        EXPECT_EQ(match.gear.GetAbilityModWithLevel(cap, "Crit+", nullptr, false), level) << magnitude;
        // An ability that the gear doesn't have gives 0 and no failure.
        EXPECT_EQ(match.gear.GetAbilityModInPercentage(cap, "Power+", nullptr, false), 0);
    }
    GearModelInfoData cap;
    cap.GradeStep = 0.5f;
    cap.TuningMod = 1;
    cap.Grade1Level = 64;
    cap.Grade5Level = 80;
    cap.Abilities = {{"Crit+", "None", 0.01}};
    CharacterModelInfoData owned;
    owned.grade = 2;
    // At grade 2 the magnitude of 0.01 has grown to 4 percent; the last argument asks for the
    // grade after it, which has 5.
    EXPECT_EQ(match.gear.GetAbilityModInPercentage(cap, "Crit+", &owned, false), 4);
    EXPECT_EQ(match.gear.GetAbilityModInPercentage(cap, "Crit+", &owned, true), 5);
    // With this setting off the growth drops out and the bare 0.01 shows as 1 percent.
    EngineSettings::Current->values.Set("use_rarity_based_gdm_data", false);
    EXPECT_EQ(match.gear.GetAbilityModInPercentage(cap, "Crit+", &owned, false), 1);
    EXPECT_EQ(match.gear.GetAbilityModWithLevel(cap, "Crit+", &owned, true), 68);

    auto gear = std::make_shared<GearModelInfoData>(cap);
    gear->Name = "Cap";
    match.store.GearTemplateData = {gear};
    owned.nftTemplateName = "Cap";
    // The level runs evenly from Grade1Level at grade 0 to Grade5Level at grade 4: (80 - 64) / 4 =
    // 4 for each grade, so grade 2 has 64 + 2 × 4 = 72. The levels come from the stored template
    // that nftTemplateName names.
    for (auto [grade, level] : {std::pair{0, 64}, {2, 72}, {4, 80}}) {
        owned.grade = grade;
        EXPECT_EQ(GearAbilityManager::GetAbilityLevel(owned, false), level);
    }
    // There is no grade after the last, so its level stays at 80.
    EXPECT_EQ(GearAbilityManager::GetAbilityLevel(owned, true), 80);
    // "NONE" gets the neutral factor 1. The flag chooses between two scales, which give "EPIC" 7
    // or 0.03.
    for (auto [rarity, factor] : {std::pair{"COMMON", 10.0f}, {"EPIC", 7.0f}, {"NONE", 1.0f}})
        EXPECT_EQ(GearAbilityManager::GetRarityMultiplier(rarity, true), factor);
    EXPECT_EQ(GearAbilityManager::GetRarityMultiplier("EPIC", false), 0.03f);
}

TEST(GearAbilityManager, TheDebugMenuListsAndChangesAbilities) {
    Match match;
    EXPECT_EQ(match.gear.GetAllStatModsDebug(true),
              "EQUIPPED GEAR \r\nPlayer has no Gear equipped. \r\n\r\nStats from OPPONENT GEAR\r\n"
              "Opponent has no Gear equipped. \r\n\r\n");
    // The change is made before the gear is built and has to show in the ability that the build
    // stores. DurationByGrade goes no higher than 5, so 9 can't come from the table.
    match.gear.UpdateDebugActivatedAbilities("boost", 9, 1);
    match.Build(true, {match.Item("Cap", {{"boost", "None", 1}})});
    EXPECT_EQ(match.gear.PlayerActivatedStatMods.begin()->second[0].ability->GetDuration(4), 9);
    // Below the item's name stands the ability's, which is empty because boost has no Metadata;
    // that leaves the bare colon.
    EXPECT_THAT(match.gear.GetAllStatModsDebug(true),
                testing::HasSubstr("Cap:\r\n:\r\nRally: +1\r\nServe: +2\r\n\r\n"));
}

TEST(GearAbilityManager, OneLivesInTheScene) {
    TestApp app;
    auto first = SceneObject::Make()->Add<GearAbilityManager>();
    // The second manager gives way to the first, so its reference is empty at once and Instance
    // keeps pointing to the one that came first.
    auto second = SceneObject::Make()->Add<GearAbilityManager>();
    EXPECT_TRUE(*GearAbilityManager::Instance == first);
    EXPECT_FALSE(second);
    first->playerStatMods.Add(Stat::Power, 2);
    first->opponentStatMods.Add(Stat::Power, 3);
    // Power reads the player's side and Power_Next the opponent's, where a screen's build puts the
    // next grade: 3 - 2 = 1.
    EXPECT_EQ(GearAbilityManager::Power_Next() - GearAbilityManager::Power(), 1);
}

namespace {

Json Shipped(const char* file) { return Json::Parse(Packaged().ReadText(file).value()); }

struct ShippedGear : Match {
    // Runs after the constructor of Match, so the service and the store are ready when the shipped
    // abilities and templates arrive.
    ShippedGear() {
        store.SetGearAbilitiesModelInfo(
            FromJson<gameContent::KeyValuePairData>(Shipped("StaticData/KeyValuePairs.json")));
        store.HandleGearModelInfo(200, FromJson<OrderedMap<std::string, GearModelInfo::Template>>(
                                           Shipped("NftTemplate/ProdNftTemplate.json")["data"]));
    }
};

}

TEST(GearAbilityManager, EachUpgradeOfShippedGearBringsThePointsThatItsLevelsPromise) {
    ShippedGear match;
    int upgrades = 0;
    const Json fees = Shipped("CharacterRewardFeeData/ProdRewardConfig.json");
    for (const auto& [name, fee] : fees["data"].Members()) {
        if (fee["eventType"] != "GEAR_UPGRADE") continue;
        const Json& keys = fee["configKeyMap"];
        // Builds the player anew for every grade, which clears the former one. A single item
        // completes no set, so the sum holds what the item itself gives.
        auto strength = [&](int grade) {
            match.Build(true, {{.templateName = keys["TEMPLATE_NAME"].AsText(), .grade = grade, .gearId = "gear"}});
            float sum = 0;
            // A match doesn't ask for stamina.
            for (Stat stat : {Stat::Power, Stat::Accuracy, Stat::Mobility, Stat::Crit})
                sum += match.gear.GetStatModification(stat, true, true);
            return sum;
        };
        // GRADE is the grade that the upgrade leads to. The owned item is therefore set one below
        // it, and the step from its present level to its next must equal the gain in strength.
        int grade = keys["GRADE"].AsInt();
        CharacterModelInfoData owned;
        owned.nftTemplateName = keys["TEMPLATE_NAME"].AsText();
        owned.grade = grade - 1;
        int levels =
            GearAbilityManager::GetAbilityLevel(owned, true) - GearAbilityManager::GetAbilityLevel(owned, false);
        EXPECT_GT(levels, 0) << name;
        EXPECT_EQ(strength(grade) - strength(grade - 1), levels) << name;
        ++upgrades;
    }
    // Without this the test would pass if no fee were a gear upgrade.
    EXPECT_GT(upgrades, 0);
}

TEST(GearAbilityManager, ShippedChampsPlayWithTheirGear) {
    ShippedGear match;
    auto items = FromJson<std::vector<std::shared_ptr<CharacterModelInfoData>>>(Shipped("StaticData/Collection.json"));
    // The manager asks for gear by id through this event. The answer comes from the same
    // collection, so each id in a champ's slots has to be in Collection.json.
    auto collection = CharacterModelInfoData::FindOwnedGear->Add([&](const std::string& id) {
        return *std::ranges::find(items, Text(id), &CharacterModelInfoData::characterId);
    });
    // The expectations below need four pieces on each champ, as a set does; this fills a slot of
    // the first one.
    items.front()->gearSlots[2].gears = {"gear-4"}; // the shoes that a new player puts on first
    for (const auto& champ : items) {
        if (!champ->IsChamp()) continue;
        match.gear.InitializeGearAbilities(champ, true, true, false, false);
        for (Stat stat : {Stat::Power, Stat::Accuracy, Stat::Mobility, Stat::Stamina, Stat::Crit})
            EXPECT_GT(match.gear.GetStatModification(stat, true, true), 0) << champ->Name().Str() << EnumName(stat);
        EXPECT_EQ(match.gear.PlayerActivatedStatMods.Size(), 4u) << champ->Name().Str();
        EXPECT_GT(match.gear.GetSetBonusStatModification(Stat::Crit), 0) << champ->Name().Str();
    }
}
