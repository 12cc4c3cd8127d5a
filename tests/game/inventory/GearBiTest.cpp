/*
 * Sends gear and inventory events to a fake analytics service and compares the last one, written
 * out as a line of text, with what is expected. One champ and one piece of gear supply the values,
 * and the static TriggerSource, set before the first event, comes back as str_field3. The gear
 * events are matched whole, so an added or renamed field fails the test, while the champ events
 * are searched for a few parts.
 */
#include "game/bi/FakeStrellBi.h"
#include "game/inventory/bi/CharacterInventoryBi.h"
#include "game/inventory/bi/GearBi.h"
#include "game/ui/panel/UiManager.h"
#include "tests/game/character/ChampTest.h"

using namespace inventory;
using gear::GearCategory;
using gear::GearSubType;

TEST_F(ChampTest, GearAndInventoryAreReported) {
    auto analytics = bi::FakeStrellBi::Use();
    ui::UiManager::TriggerSource = "home";
    Item rex = ReadItem("rex DEFAULT Server"), cap = ReadItem("cap GEAR Pusher");
    rex->gearSlots = {{.gearSubType = "Headwear", .gears = {"cap"}}};
    rex->xp = 7;
    cap->gearSubType = "Headwear";
    cap->grade = 2;
    // Reads the newest event at the time of the call, so it has to be asked right after each send.
    auto said = [&] { return analytics->Sent().back(); };

    GearBi().SendGearSlotUnlockBi("popup", GearSubType::Feet, *rex);
    EXPECT_EQ(said(),
              "nft_view str_field0=popup str_field1=slot_unlock_popup str_field10=rex str_field11=DEFAULT "
              "str_field12=[] str_field13=Server str_field14=Style : Server, str_field15=inactive str_field16=null "
              "str_field2=feet str_field23=-1 str_field3=home str_field4=details int_field1=0 int_field16=0 "
              "float_field13=0 float_field2=0");
    GearBi("inventory_view").SendGearTabClickBi(GearCategory::HAND, GearCategory::BODY);
    EXPECT_EQ(said(),
              "inventory_view str_field0=click str_field1=change_sub_tab str_field2=feet str_field3=home "
              "str_field4=gear str_field5=outfit");
    // Rex has cap in a slot, yet the event says not_equipped: the slot list alone does not make a
    // piece count as worn.
    GearBi().SendGearCardClickBi("gear_selected", *cap, "", "12");
    EXPECT_EQ(said(),
              "nft_view str_field0=click str_field1=gear_selected str_field10=cap str_field11=headwear_gear "
              "str_field12=-1 str_field13=Pusher str_field14=-1 str_field15=not_equipped str_field2=gear_screen "
              "str_field23=0 str_field3=home str_field4=details str_field5=headwear str_field8=12 int_field16=0 "
              "float_field12=2 float_field2=-1");

    // A look at a champ tells neither his index nor his rarity, choosing him does.
    CharacterInventoryBi().SendCharacterClickBi(*rex, false, "champs");
    EXPECT_THAT(said(),
                testing::Not(testing::AnyOf(testing::HasSubstr("str_field23"), testing::HasSubstr("int_field16"))));
    CharacterInventoryBi().SendCharacterInventorySelectBi(*rex, true, "champs");
    // A filled slot is written as its sub type in lower case, a colon and the gear's id, and rex's
    // xp of 7 arrives as float_field0.
    EXPECT_THAT(said(),
                testing::AllOf(testing::HasSubstr("str_field23=0"), testing::HasSubstr("int_field16=0"),
                               testing::HasSubstr("str_field9=headwear:cap"), testing::HasSubstr("float_field0=7")));
}
