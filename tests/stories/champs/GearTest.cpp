/*
 * Dresses a champ from the gear list and checks that hasty taps and slow answers change no more
 * than the player meant. OpenChamp goes from the lobby to the champ screen, TapSlot taps a slot
 * there, which brings up its list unless it is locked, and a tap on a piece in the list puts it
 * on. What is worn is read from the slot itself, as the item it holds and as IsDefaultGear.
 */
#include "engine/input/Screen.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/inventory/champ/info/CharacterGearStatHandler.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/stats/CharacterStatRow.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/Patience.h"
#include "tests/support/Screens.h"
#include "tests/support/TestPhone.h"

using namespace inventory;
using namespace ui;
using enum gear::GearSubType;

namespace {

class Gear : public testing::Test {
protected:
    void OpenChamp() {
        phone.WaitForButton("Contests");
        phone.Run(1);
        phone.Tap("Champs");
        phone.WaitForPanel(PanelType::CharacterInfoPanel);
        phone.Run(1);
    }
    static character::CharacterInfo& Tab() {
        return *PanelManager::GetRegisteredPanel<character::CharacterInfoPanel>(PanelType::CharacterInfoPanel)
                    ->characterInfo;
    }
    // The slots are found by the value of the enum, so the order of gearSlots has to follow it.
    static GearSlot& Slot(gear::GearSubType subType) { return *Tab().gearSlots[static_cast<int>(subType)]; }
    void TapSlot(gear::GearSubType subType) {
        phone.TapAt(MiddleOf(Ref(&Slot(subType))));
        phone.Run(1);
    }
    character::Item PutOnACapWithoutAnAnswer() {
        TapSlot(Headwear);
        GearInfoList& list = *Tab().characterInventoryGearInfo->list;
        character::Item cap = list.GearList().back();
        // The last piece may be out of sight, and a tap needs it on the screen: with 8 pieces the
        // list moves to index 7.
        list.loopGridView->MoveTo(static_cast<int>(list.GearList().size()) - 1);
        // Held before the tap, so that the request to put the cap on stays open until the test
        // releases it.
        phone.Web().Hold();
        phone.Tap(cap->GetCharacterDisplayName(false).Str());
        return cap;
    }

    /// Also on a short phone, the list covers none of it.
    void ExpectRoomForWhatItDoes() {
        // For a width of 1080 the height becomes 1920. The card may reach at most 1 below its
        // room, and as EXPECT_GE doesn't end the test, the old height is put back either way.
        auto height = std::exchange(Screen::Current->height, Screen::Current->width * 16 / 9);
        phone.Run(0.1);
        Ref<Rect> card = Tab().characterGearStatHandler->uiHolderRT;
        Ref<Rect> room = card->Owner().Parent()->Get<Rect>();
        EXPECT_GE(card->WorldCorners()[0].y, room->WorldCorners()[0].y - 1);
        Screen::Current->height = height;
        phone.Run(0.1);
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

}

TEST_F(Gear, ANewPlayerOpensASlotAndDressesHisChampForGood) {
    phone.LaunchSignedIn();
    OpenChamp();
    TapSlot(Feet);
    ExpectNoScreenFaults("champ-unlock");
    phone.Tap("UNLOCK FOR 100");
    phone.Run(5);
    EXPECT_FALSE(Slot(Feet).IsSlotLocked());
    // The first tap on the locked slot only offered to open it; now that it is paid for, the same
    // tap brings the list.
    TapSlot(Feet);
    ExpectNoScreenFaults("champ-shoes");
    character::Item shoes = Tab().characterInventoryGearInfo->list->GearList().at(0);
    phone.Tap(shoes->GetCharacterDisplayName(false).Str());
    phone.Run(1.5);
    ExpectNoScreenFaults("champ-wears-shoes");
    ExpectRoomForWhatItDoes();
    EXPECT_EQ(Slot(Feet).CharacterInfoData, shoes);
    phone.TapAt(MiddleOf(Tab().characterGearStatHandler->infoButton));
    phone.Run(1);
    ExpectNoScreenFaults("champ-shoes-abilities");
    EXPECT_THAT(ShownTexts(), testing::Contains("ABILITIES"));
    // One step back closes the abilities and the next leaves the list; the third, after the
    // picture, leaves the champ screen.
    phone.PressBack();
    phone.Run(1);
    phone.PressBack();
    phone.Run(1);
    ExpectNoScreenFaults("champ-dressed");
    phone.PressBack();
    phone.Tap("QUICK PLAY");
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    // The shoes have to reach the model made for the match too, not just the champ screen.
    auto seen = battle::BattleFlowCoordinator::Instance()->battleSession->selfLeanModel->CharacterModel;
    EXPECT_THAT(seen->gears, testing::Contains(testing::Field(&character::MicroGearModel::gearId, shoes->characterId)));

    phone.Restart();
    OpenChamp();
    // Compared by id, as the slot has been filled afresh since the restart; before it, the very
    // same item was expected.
    EXPECT_EQ(Slot(Feet).CharacterInfoData->characterId, shoes->characterId);
    EXPECT_FALSE(Slot(Feet).IsDefaultGear);
}

TEST_F(Gear, WhoPaysForARacketsNextLevelSeesHisChampStronger) {
    phone.LaunchSignedIn();
    OpenChamp();
    // Reads the number off the screen, and gives 0 if no Power row is found.
    auto power = [] {
        for (const auto& row : FindAll<character::CharacterStatRow>())
            if (row->statLabel->text == "Power") return std::stoi(row->statTotalText->text);
        return 0;
    };
    int before = power();
    TapSlot(Racket);
    (*GearEvents::ShowDetails)(Slot(Racket).CharacterInfoData, Tab().GetSelectedCharacter(), "nft_view");
    phone.Run(1);
    phone.Tap("Upgrade");
    phone.Run(1);
    ExpectNoScreenFaults("racket-upgrade");
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"Power", "Lvl 4", "Lvl 5"}));
    phone.Tap("Upgrade");
    phone.Run(5);
    for (int i = 0; i < 2; ++i) {
        phone.PressBack();
        phone.Run(1);
    }
    ExpectNoScreenFaults("racket-upgraded");
    // One level adds exactly one point: a row that read 50 before must now read 51.
    EXPECT_EQ(power(), before + 1);
}

TEST_F(Gear, AnAnswerThatComesAfterHeHasLeftIsNotWaitedFor) {
    phone.LaunchSignedIn();
    OpenChamp();
    character::Item cap = PutOnACapWithoutAnAnswer();
    EXPECT_TRUE(Tab().transactionBlocker->ActiveSelf());
    // The first step back leaves the list and the second the champ screen, both while the request
    // is still open.
    for (int i = 0; i < 2; ++i) {
        phone.PressBack();
        phone.Run(1);
    }
    phone.Web().Release();
    phone.Run(1);
    OpenChamp();
    // The answer came while the screen was closed. The blocker must not be up from the last visit,
    // and the cap has to be on.
    EXPECT_FALSE(Tab().transactionBlocker->ActiveSelf());
    EXPECT_EQ(Slot(Headwear).CharacterInfoData, cap);
}

TEST_F(Gear, WhoeverTapsTwiceToFilterItTakesNothingOff) {
    phone.LaunchSignedIn();
    OpenChamp();
    TapSlot(Racket);
    character::Item racket = Slot(Racket).CharacterInfoData;
    phone.TapAt(MiddleOf(Tab().characterInventoryGearInfo->filterButton));
    // The place is kept, so the second tap lands there even if the first has closed the filter, on
    // whatever lies beneath it.
    Vec2 apply = phone.WaitForButton("Apply");
    for (int taps = 0; taps < 2; ++taps) phone.TapAt(apply), phone.Run(0.3);
    phone.Run(2);
    EXPECT_EQ(Slot(Racket).CharacterInfoData, racket);
}

TEST_F(Gear, WhoeverTapsASlotTwicePutsNothingOn) {
    phone.LaunchSignedIn("5550100097");
    OpenChamp();
    for (gear::GearSubType slot : {Racket, Outfit}) {
        Vec2 place = MiddleOf(Ref(&Slot(slot)));
        // Only 0.2 apart, so the second tap may land on the list that the first has just opened.
        // No equip call may come of it.
        for (int taps = 0; taps < 2; ++taps) phone.TapAt(place), phone.Run(0.2);
        phone.Run(1);
        phone.PressBack();
        phone.Run(1);
    }
    EXPECT_EQ(phone.CountCalls("/equip"), 0);
}

TEST_F(Gear, WhoeverTapsOffTwiceTakesItOffAndNothingElse) {
    phone.LaunchSignedIn();
    OpenChamp();
    TapSlot(Racket);
    Vec2 off = phone.WaitForButton("Off");
    // Each round taps twice at the same place. If both taps counted, they would cancel out and the
    // slot would end as it began; so the first round has to end with the racket off and the second
    // with it on.
    for (bool isOff : {true, false}) { // then he taps its card
        for (int taps = 0; taps < 2; ++taps) phone.TapAt(off), phone.Run(0.2);
        phone.Run(1);
        EXPECT_EQ(Slot(Racket).IsDefaultGear, isOff);
        EXPECT_EQ(Tab().characterGearStatHandler->infoButton->ActiveAndEnabled(), !isOff)
            << "what is described beside the list";
        SavePictureIfAsked(isOff ? "gear-off" : "gear-on-again");
    }
}

TEST_F(Gear, ASilentServerDoesntHoldWhoChangesHisGear) {
    phone.LaunchSignedIn();
    OpenChamp();
    PutOnACapWithoutAnAnswer();
    // The answer is held to the end of the test. Once this time has passed, he must be able to go
    // back without it.
    phone.Run(Patience);
    phone.Tap("‹");
    phone.WaitForButton("QUICK PLAY");
}

TEST_F(Gear, TheScreenIsInOrderWhenHeLeftItFromTheList) {
    phone.LaunchSignedIn();
    OpenChamp();
    TapSlot(Racket);
    // Goes to another tab while the list is still open. After his return nothing of that tab may
    // remain, and the slot has to bring up the list again.
    phone.Tap("Recruit");
    phone.Run(1);
    phone.Tap("Info");
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("Recruits are coming soon")) << "over his buttons";
    ExpectNoScreenFaults("champ-again");
    TapSlot(Racket);
    EXPECT_TRUE(Tab().characterInventoryGearInfo->Owner().ActiveInHierarchy());
    ExpectNoScreenFaults("champ-list-again");
}
