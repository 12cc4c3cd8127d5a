/*
 * Tests the badges for new gear and the locks on a champ's gear slots. The ids of new items live
 * in the stored data, and the helper works out from them, from the store and from the selected
 * champ what deserves a badge. Locks depend on the server's rules, the champ's rarity and grade,
 * and the fees. The answers are worked out on each call, so a test changes one input and asks
 * again.
 */
#include "game/character/CharacterDataHandler.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/LockedGearSlotData.h"
#include "tests/game/character/ChampTest.h"

using gear::GearCategory;
using gear::GearNotificationHelper;
using gear::GearSubType;

namespace {

/// With a champ of two gear slots, of which only the one for the feet is unlocked, and gear for both.
class GearSlotsTest : public ChampTest {
protected:
    GearSlotsTest() {
        // The numbers are the grades at which a slot opens for a rarity. A rare champ needs grade
        // 3 for the feet; other rarities have no rule.
        SetRemote("gear_slot_lock", R"({"server": {"headwear": {"common": 0}, "feet": {"common": 0, "rare": 3}}})");
        Own({"rex DEFAULT Server", "cap GEAR", "shoe GEAR"});
        rex = Store().FindRevealed("rex");
        rex->maxGradeCount = 5;
        rex->gearSlots = {{.gearSubType = "Headwear"}, {.gearSubType = "Feet", .slotUnlock = true}};
        // Grades are stored from 0, so five of them make 4 the highest.
        for (auto [id, slot] : {std::pair("cap", "Headwear"), {"shoe", "Feet"}}) {
            Store().FindGear(id)->gearSubType = slot;
            Store().FindGear(id)->maxGradeCount = 5;
        }
        CharacterDataHandler::SelectedCharacter = rex;
    }

    Item rex;
};

}

TEST_F(ChampTest, RemembersNewItems) {
    for (const char* id : {"a", "b", "a"}) GearNotificationHelper::AddNewNftIds(id);
    GearNotificationHelper::ClearNewNftId("x");
    // The second "a" is dropped and the first keeps its place; clearing the unknown "x" changes
    // nothing.
    EXPECT_EQ(core::ReaderWriter::GetData("NewNftIdsKey"), "a,b");
    GearNotificationHelper::ClearNewNftId("a");
    EXPECT_THAT(GearNotificationHelper::GetSavedNftIds(), testing::ElementsAre("b"));
    GearNotificationHelper::ClearNewNftId("b");
    EXPECT_TRUE(GearNotificationHelper::GetSavedNftIds().empty());
}

TEST_F(GearSlotsTest, SlotsOpenByGradeServerOrAFreeFee) {
    auto isLocked = [&] { return GearNotificationHelper::GearSlotData(GearSubType::Headwear).IsSlotLocked; };
    EXPECT_TRUE(isLocked()); // the fee is unknown, so not free
    // The price is 50 and the balance 100. Being able to pay does not open the slot; only a price
    // of 0 does.
    auto fees = FixedFees::Use(50, 100);
    EXPECT_TRUE(isLocked());
    EXPECT_EQ(GearNotificationHelper::GearSlotData(GearSubType::Headwear).UnlockValue, 50);
    fees->price = 0;
    EXPECT_FALSE(isLocked());

    auto feet = [&](int grade) {
        // Rules count grades from 1 and the champ from 0, so feet(3) stores 2 and meets the rule
        // of 3, while feet(2) falls short.
        rex->grade = grade - 1;
        return GearNotificationHelper::GearSlotData(GearSubType::Feet);
    };
    EXPECT_FALSE(feet(2).IsSlotLocked);
    rex->SetRarity("RARE");
    EXPECT_TRUE(feet(2).IsSlotLocked && feet(2).LockedByGrade);
    EXPECT_FALSE(feet(3).IsSlotLocked || feet(3).LockedByGrade);
    EXPECT_EQ(feet(3).LockGrade, 3);
    rex->SetRarity("EPIC"); // no rule
    EXPECT_FALSE(feet(1).IsSlotLocked || feet(1).GearSlots);

    // Without a selected champ even the slot for the feet, open until now, counts as locked.
    CharacterDataHandler::SelectedCharacter = nullptr;
    EXPECT_TRUE(GearNotificationHelper::GearSlotData(GearSubType::Feet).IsSlotLocked);
}

TEST_F(GearSlotsTest, NewGearShowsWhereItCanBeWorn) {
    // None of these can be worn: the slot for the cap is locked, "rex" is a champ and "gone" is
    // not in the store.
    GearNotificationHelper::SaveNftIds({"cap", "rex", "gone"});
    EXPECT_FALSE(GearNotificationHelper::HasRewardedNftEquipable());
    GearNotificationHelper::AddNewNftIds("shoe");
    EXPECT_TRUE(GearNotificationHelper::HasRewardedNftEquipable());
    EXPECT_THAT(*GearNotificationHelper::NewGearLists, testing::ElementsAre(GearCategory::HAND));

    GearNotificationHelper::ClearAllNewGearReceivedOfType(GearCategory::HAND);
    // A category without new gear removes nothing, so the three other ids stay in their order.
    GearNotificationHelper::ClearAllNewGearReceivedOfType(GearCategory(9));
    EXPECT_THAT(GearNotificationHelper::GetSavedNftIds(), testing::ElementsAre("cap", "rex", "gone"));
}

TEST_F(GearSlotsTest, UpgradesCountWhenTheyCanBePaidAndWorn) {
    EXPECT_FALSE(GearNotificationHelper::ShouldShowNewGearNotification());
    // A balance equal to the price of 10 is enough; at 9, further down, the upgrade is out of
    // reach.
    auto fees = FixedFees::Use(10, 10);
    EXPECT_TRUE(GearNotificationHelper::ShouldShowNewGearNotification());
    // The check by category does not ask whether the slot is open. The cap counts here, but it
    // can't raise the notification below.
    EXPECT_TRUE(GearNotificationHelper::IsAnyGearUpgradeAvailableInGivenCategory(GearCategory::HEAD));
    EXPECT_FALSE(GearNotificationHelper::IsAnyGearUpgradeAvailableInGivenCategory(GearCategory::RACKET));
    Store().FindGear("shoe")->grade = 4; // the highest; the cap's slot is locked
    EXPECT_FALSE(GearNotificationHelper::ShouldShowNewGearNotification());
    fees->balance = 9;
    EXPECT_FALSE(GearNotificationHelper::IsAnyGearUpgradeAvailableInGivenCategory(GearCategory::HEAD));
}

TEST_F(ChampTest, AGearSlotWithoutAFeeIsFreeOnceTheFeesHaveCome) {
    // Fees that have come but hold none for the slot make it free; before they come, the missing
    // fee leaves it shut.
    struct NoFees : ItemFees {
        bool AreLoaded() const override { return true; }
    };
    Own({"rex DEFAULT Server"});
    CharacterDataHandler::SelectedCharacter = Store().FindRevealed("rex");
    GearSlots slot{.gearSubType = "Feet"};
    EXPECT_FALSE(slot.AutoUnlock());
    ItemFees::Current = std::make_shared<NoFees>();
    EXPECT_TRUE(slot.AutoUnlock());
}
