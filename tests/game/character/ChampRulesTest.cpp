/*
 * Checks the rules behind a champ's screens without drawing one: which tabs open, when his gear
 * makes a full set, which abilities are shown and whether a slot is locked. The cases change items
 * in place and then ask the rule, in part several times over, so a later check can depend on the
 * state that the ones before it left.
 */
#include "game/character/CharacterDataHandler.h"
#include "game/gear/FullSet.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/LockedGearSlotData.h"
#include "game/gear/ShownAbilities.h"
#include "game/inventory/champ/panel/ChampTabRules.h"
#include "tests/game/character/ChampTest.h"

namespace {

using gear::UnknownGear;

TEST_F(ChampTest, TabsOpenByWhatAChampIsAndWhoKeepsHim) {
    struct Case {
        const char* what;
        const char* type;
        bool minted;
        const char *blockchain, *keeper;
        bool listed;
        const char* open;
    };
    // The user who asks is 42 throughout. In these rows ETHEREUM goes with recruiting and not with
    // scrapping, another keeper takes away the sale but not the recruiting, a listing takes away
    // the scrapping, and a champ who isn't minted can be scrapped but not sold.
    const Case cases[] = {
        {"a default champ", "DEFAULT", true, "POLYGON", "", false, ""},
        {"a genesis champ of his own", "NFT", true, "ETHEREUM", "42", false, "sell recruit"},
        {"one that another keeps", "NFT", true, "ETHEREUM", "43", false, "recruit"},
        {"any other champ", "NFT", true, "POLYGON", "", false, "sell scrap"},
        {"while he is for sale", "NFT", true, "POLYGON", "", true, "sell"},
        {"without a place in the chain", "NFT", false, "POLYGON", "", false, "scrap"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        Item champ = ReadItem("rex " + std::string(each.type));
        auto config = champ->CharacterConfig();
        config->minted = each.minted;
        config->blockchain = each.blockchain;
        config->tempOwnerUserId = each.keeper;
        champ->listed = each.listed;
        std::vector<std::string> open;
        // The words are joined in the order of these three checks, so the expected text has to
        // keep to sell, scrap, recruit.
        if (ChampTabRules::CanSell(*champ, "42")) open.push_back("sell");
        if (ChampTabRules::CanScrap(*champ)) open.push_back("scrap");
        if (ChampTabRules::CanRecruit(*champ)) open.push_back("recruit");
        EXPECT_EQ(Join(open, " "), each.open);
    }
    Item korva = ReadItem("korva NFT");
    korva->CharacterConfig()->collectionName = "Starters";
    EXPECT_FALSE(ChampTabRules::CanScrap(*korva));
}

TEST_F(ChampTest, ASetIsFullWhenEverySlotHoldsGearOfIt) {
    Own({"rex DEFAULT", "cap GEAR", "shirt GEAR"});
    Item rex = Store().FindRevealed("rex"), cap = Store().FindGear("cap"), shirt = Store().FindGear("shirt");
    // FullSet finds gear through the ids in the slots, so what is written to these two items
    // counts only while a slot names them.
    auto isFull = [&](const char* capSet, const char* shirtSet, UnknownGear unknown = UnknownGear::EndsSet) {
        cap->nftSetId = capSet, shirt->nftSetId = shirtSet;
        return gear::FullSet(*rex, unknown).has_value();
    };
    EXPECT_FALSE(isFull("FOX", "FOX")); // no slots
    rex->gearSlots = {{.gears = {"cap"}}, {.gears = {"shirt"}}};
    EXPECT_TRUE(isFull("FOX", "FOX"));
    // The result is a piece of gear and not just a yes: here the shirt, which is in the last slot.
    EXPECT_EQ(gear::FullSet(*rex), shirt);
    EXPECT_TRUE(isFull("", "FOX"));
    EXPECT_FALSE(isFull("FOX", ""));
    EXPECT_FALSE(isFull("FOX", "ICE"));
    // One slot without gear is enough to break a set whose other pieces agree.
    rex->gearSlots.push_back({});
    EXPECT_FALSE(isFull("FOX", "FOX"));
    // The store has no gear called gone, and the cap is no longer in a slot, so its set doesn't
    // matter here. Under EndsSet the unknown id breaks the set, under HasNoSet it is passed over
    // and the shirt decides.
    rex->gearSlots = {{.gears = {"gone"}}, {.gears = {"shirt"}}};
    EXPECT_FALSE(isFull("", "FOX"));
    EXPECT_TRUE(isFull("", "FOX", UnknownGear::HasNoSet));
}

TEST_F(ChampTest, ScreensShowTheFirstTwoAbilitiesThatAreAlwaysOn) {
    CharacterModelInfoData cap;
    for (auto [id, condition] :
         {std::pair("a", "Grade 2"), {"b", "None"}, {"c", "Playstyle"}, {"d", "None"}, {"e", "None"}})
        cap.GearAbilities.push_back({.Gear_Ability_Id = id, .Condition = condition});
    // b, d and e have the condition None, and the first two of them are taken. The position is the
    // place in the full list counted from zero, so d has 3 and not 1.
    auto shown = gear::ShownAbilities(cap);
    ASSERT_EQ(shown.size(), 2);
    EXPECT_EQ(shown[0].id + shown[1].id, "bd");
    EXPECT_EQ(shown[1].position, 3);
}

TEST_F(ChampTest, ASlotsLockIsThatOfTheChampWhoIsAskedFor) {
    // The table has its keys in lower case, while the champs and their slots say Server and Feet.
    SetRemote("gear_slot_lock", R"({"server": {"feet": {"common": 2}}})");
    Own({"rex DEFAULT Server", "ann NFT Server"});
    auto isLocked = [](const Item& champ) {
        return gear::GearNotificationHelper::GearSlotData(gear::GearSubType::Feet, champ).IsSlotLocked;
    };
    Item rex = Store().FindRevealed("rex"), ann = Store().FindRevealed("ann");
    for (const Item& champ : {rex, ann}) {
        champ->maxGradeCount = 5;
        // slotUnlock is true for both champs, yet ann's slot counts as locked below, so the flag
        // alone doesn't open it.
        champ->gearSlots = {{.gearSubType = "Feet", .slotUnlock = true}};
    }
    rex->grade = 3;
    // rex is the selected champ and, with grade 3, past the 2 in the table. A rule that looked at
    // the selected champ instead of the one passed in would call ann's slot open too.
    CharacterDataHandler::SelectedCharacter = rex;
    EXPECT_FALSE(isLocked(rex));
    EXPECT_TRUE(isLocked(ann));
}

}
