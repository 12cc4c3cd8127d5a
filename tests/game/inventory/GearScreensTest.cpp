/*
 * Plays a champ's gear page through taps: a tapped slot opens the list for its category, and a
 * tapped card or pay button sends a request whose answer is prepared by the test. The fixture
 * fills the store with two champs and six pieces and puts rex and his fees into shared state that
 * the screens read. OpenScreen then builds the page and joins its parts by events, so that changed
 * gear or an opened slot initializes the slots again from rex. Answers and prices that matter
 * while the page opens have to be set before that call.
 */
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/References.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/badges/GearBadges.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"
#include "game/inventory/gear/GearTemplates.h"
#include "game/inventory/gear/LockedGearSlotUiView.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Screens.h"
#include "tests/support/Touch.h"

using namespace inventory;
using core::BackKeyBlock;
using gear::GearCategory;

namespace {

/// All of it in coins.
class Coins : public FixedFees {
public:
    using FixedFees::FixedFees;
    // The price is read at each call, so a test that changes fees->price after the fixture is
    // built changes what the slots cost.
    Fee GetGearSlotFee(const CharacterModelInfoData&, const std::string&) const override {
        using gameContent::RewardType;
        return std::make_shared<gameContent::Costs>(
            gameContent::Costs{{.rewardType = RewardType::VirtualCurrency, .amount = price, .currencyType = "COINS"}});
    }
};

/// Rex can't wear an outfit before his third grade, and has to pay for his shoes. He wears a bat; a club is Max's.
class GearScreens : public ChampTest {
protected:
    // The order matters: the champs must be owned before they can be looked up, and the pieces
    // must be in the store before the bat and the club get their wearers.
    GearScreens() {
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        GearSlotUnlockPopup::Register();
        SetRemote("gear_slot_locked_feature", "true");
        // The outfit's 3 is the only grade asked for here. Grades count from zero, so a champ
        // whose grade field is 2 is in his third grade and meets it.
        SetRemote("gear_slot_lock", R"({"server": {"headwear": {"common": 0}, "outfit": {"common": 3},
                                                   "feet": {"common": 0}, "racket": {"common": 0}}})");
        Own({"rex DEFAULT Server", "max NFT Server"});
        for (auto [id, slot] : {std::pair("cap", "Headwear"),
                                {"shirt", "Outfit"},
                                {"shoes", "Feet"},
                                {"bat", "Racket"},
                                {"club", "Racket"},
                                {"wand", "Racket"}})
            AddGear(id, slot);
        rex = Store().FindRevealed("rex");
        rex->maxGradeCount = 10;
        // Each state of a slot has an example: Headwear is open and empty, Racket is open and
        // filled, Feet lacks only the payment, and Outfit lacks the grade as well.
        rex->gearSlots = {{.id = 1, .gearSubType = "Headwear", .slotUnlock = true},
                          {.id = 2, .gearSubType = "Outfit"},
                          {.id = 3, .gearSubType = "Feet"},
                          {.id = 4, .gearSubType = "Racket", .gears = {"bat"}, .slotUnlock = true}};
        // Wearing is recorded on both sides: the slot lists the bat by its character id, and the
        // bat holds the id of its wearer.
        Store().FindGear("bat")->gearParentId = rex->id;
        Store().FindGear("club")->gearParentId = Store().FindRevealed("max")->id;
        CharacterDataHandler::SelectedCharacter = rex;
        CharacterDataHandler::CharactersInfo = Store().revealedCharacterModelInfos;
        // The screens and the test share this one object. At first a slot costs 500 and the player
        // has 1000, and a test changes either through fees.
        ItemFees::Current = fees = std::make_shared<Coins>(500, 1000);
    }

    // Adds a template and a piece that belong together: the template's Name and the piece's
    // nftTemplateName are both the id. The piece is at grade 2 of 5, which the test with the
    // battle event relies on.
    static void AddGear(const std::string& id, const std::string& slot) {
        auto kind = std::make_shared<gear::GearModelInfoData>();
        kind->Name = id;
        kind->Rarity = "LEGENDARY";
        kind->SetId = "TIGER";
        kind->Display.ModelId = id;
        kind->Abilities = {{"power", "None", 3}, {"crit", "None", 2}};
        gear::GearModelInfo::Instance()->GearTemplateData.push_back(kind);
        Item gear = ReadItem(id + " GEAR");
        gear->gearSubType = slot;
        gear->nftTemplateName = id;
        gear->maxGradeCount = 5;
        gear->grade = 2;
        Store().GearModelInfoDatas.push_back(gear);
    }

    // Builds the page, starts with the list hidden, and does by events what joins slots and list.
    // Initializing the slots can already send requests, as it does when a slot is free.
    void OpenScreen() {
        Page page = MakePage("Champ", {.title = "REX"});
        Spacer(page.body, 400);
        screen = MakeChampGearSlots(Centered(page.body), page.root);
        list = CharacterInventoryGearInfo::MakePanel(page.body, screen.blocker);
        list->Owner().SetActive(false);
        auto refresh = [this] {
            for (const auto& slot : screen.slots) slot->Initialize(rex);
        };
        refresh();
        // The handlers reach the page through this fixture's members, so after a second OpenScreen
        // they work on the new slots and list. The three subscriptions are replaced by the same
        // call.
        listening[0] = GearEvents::OnGearsUpdate->Add(refresh);
        listening[1] = GearSlotUnlockPopup::OnGearSlotUnlocked->Add(refresh);
        listening[2] = GearSlot::OnGearSlotClicked->Add([this](GearCategory category) {
            list->Owner().SetActive(true);
            list->Initialize(rex, category);
        });
        app.Run(0.1);
    }
    /// Of the gear in that slot.
    const Ref<GearSlot>& Slot(gear::GearSubType subType) { return screen.slots[static_cast<int>(subType)]; }
    // Finds the card by the name written on it, so the list must already show that piece.
    Ref<SceneObject> CardOf(const std::string& name) { return &LabelReading("Name of " + name)->Owner(); }
    // Counts over the whole test, not since the last step. A test that sends in several rounds has
    // to compare with an earlier count.
    int Calls(std::string_view endpoint) const {
        return static_cast<int>(std::ranges::count_if(
            app.web.requests, [&](const WebRequest& request) { return Contains(request.url, endpoint); }));
    }

    Item rex;
    std::shared_ptr<Coins> fees;
    ChampGearSlots screen;
    Ref<CharacterInventoryGearInfo> list;
    Subscription listening[3];
};

using enum gear::GearSubType;

}

// The prepared answer holds both sides of the change: rex's slot 4 now lists the wand, the wand
// names rex as its wearer, and the bat's wearer becomes 0.
TEST_F(GearScreens, ATapOnACardPutsItOn) {
    app.web.On("POST", "/equip?",
               {.status = 200,
                .body = R"([
        {"characterId": "rex", "characterType": "DEFAULT",
         "gearSlots": [{"id": 4, "gearSubType": "Racket", "gears": ["wand"], "slotUnlock": true}]},
        {"characterId": "bat", "characterType": "GEAR", "gearParentId": 0},
        {"characterId": "wand", "characterType": "GEAR", "gearParentId": )" +
                        ToText(rex->id) + "}]"});
    OpenScreen();
    ExpectNoScreenFaults("gear-slots");
    Tap(Slot(Racket));
    ExpectNoScreenFaults("gear-list");
    // The piece being worn comes first in the list, though the cap, the shirt and the shoes were
    // added before the bat.
    EXPECT_EQ(list->list->GearList().front()->characterId, "bat");
    // The answer is held back so that the second tap falls while the first request is still under
    // way. Two taps may lead to one request only.
    app.web.Hold();
    Tap(CardOf("wand"));
    Tap(CardOf("wand"));
    app.web.Release();
    app.Run(0.1);
    EXPECT_EQ(Calls("/equip?"), 1);
    EXPECT_THAT(app.web.requests.back().url, testing::HasSubstr("gearId=wand&gearSlotId=4"));
    // The slot shows the wand only if the answer reached the store and the slots were initialized
    // again afterwards.
    EXPECT_EQ(Slot(Racket)->CharacterInfoData->characterId, "wand");
    ExpectNoScreenFaults("gear-changed");
}

// After a refusal the card has to accept a tap again, and the bat has to stay in the slot. Each
// round sends two requests.
TEST_F(GearScreens, ARefusedPieceCanBeTriedAgain) {
    // Status 0 stands for no connection. The empty title for 500 means that the text of that
    // message is not checked.
    for (auto [status, title] : {std::pair(0, "No Connection"), {404, "Gear not changed"}, {500, ""}}) {
        SCOPED_TRACE(status);
        app.web.On("POST", "/equip?", {.status = status});
        // From the second round on the old page is taken down first, or the lookup of labels could
        // find a card of the earlier page. The list sits two levels below the object to destroy.
        if (!screen.slots.empty()) Destroy(list->Owner().ParentObject()->ParentObject());
        OpenScreen();
        Tap(Slot(Racket));
        app.Run(0.7);
        // Requests of earlier rounds are still counted: the second round starts at 2 and ends at
        // 4.
        int before = Calls("/equip?");
        Tap(CardOf("wand"));
        app.Run(0.5);
        EXPECT_EQ(Calls("/equip?"), before + 1);
        if (*title) EXPECT_TRUE(LabelReading(title)) << testing::PrintToString(ShownTexts());
        // The message has to be gone before the next tap, which is meant for the card.
        PopUp::Close();
        app.Run(0.5);
        Tap(CardOf("wand"));
        app.Run(0.1);
        EXPECT_EQ(Calls("/equip?"), before + 2);
        EXPECT_EQ(Slot(Racket)->CharacterInfoData->characterId, "bat");
        PopUp::Close();
        app.Run(0.5);
    }
}

// A slot locked by grade answers a tap with an explanation, which holds the back key until it is
// closed.
TEST_F(GearScreens, AGradeThatIsMissingIsExplained) {
    OpenScreen();
    EXPECT_TRUE(Slot(Outfit)->IsSlotLocked());
    Tap(Slot(Outfit));
    ExpectNoScreenFaults("gear-grade-lock");
    EXPECT_TRUE(LabelReading("Your champ can't wear an outfit yet."));
    EXPECT_TRUE(BackKeyBlock::AnyHeld());
    // A tap near the corner of the screen, away from the explanation, closes it and gives the back
    // key free.
    Tap(Vec2(20));
    app.Run(0.1);
    EXPECT_FALSE(LabelReading("Your champ can't wear an outfit yet.") || BackKeyBlock::AnyHeld());

    // Grade 2 is the third grade and lifts this lock. The slot has still not been unlocked, so the
    // test asks for the reason of the lock and not whether there is one.
    rex->grade = 2;
    Slot(Outfit)->Initialize(rex);
    EXPECT_FALSE(Slot(Outfit)->lockedGearSlotUiView->LockedGearSlotData()->LockedByGrade);
}

// Paying opens the slot, and from then on a tap leads to the list. The answer repeats the four
// slots and differs from the fixture in Feet, which now has slotUnlock.
TEST_F(GearScreens, APaidSlotOpens) {
    app.web.On("POST", "/unlockGearSlot?", {.status = 200, .body = R"({"characterId": "rex", "characterType": "DEFAULT",
        "gearSlots": [{"id": 1, "gearSubType": "Headwear", "slotUnlock": true}, {"id": 2, "gearSubType": "Outfit"},
                      {"id": 3, "gearSubType": "Feet", "slotUnlock": true},
                      {"id": 4, "gearSubType": "Racket", "slotUnlock": true}]})"});
    OpenScreen();
    Tap(Slot(Feet));
    ExpectNoScreenFaults("gear-unlock");
    app.web.Hold();
    // The button is kept from before the first tap, so the second tap goes to the same button even
    // if its label has changed by then. With the answer held back, a second payment would show up
    // as a second call.
    Ref<Button> pay = ButtonReading("UNLOCK FOR 500");
    ASSERT_TRUE(pay) << testing::PrintToString(ShownTexts());
    Tap(pay);
    Tap(pay);
    app.web.Release();
    app.Run(1);
    SavePictureIfAsked("gear-unlocked");
    // Together with the second before the picture this gives the unlocking five seconds to finish.
    // After that nothing may hold the back key any more.
    app.Run(4);
    EXPECT_EQ(Calls("/unlockGearSlot?"), 1);
    EXPECT_FALSE(Slot(Feet)->IsSlotLocked() || BackKeyBlock::AnyHeld());
    Tap(Slot(Feet));
    EXPECT_TRUE(list->Owner().ActiveSelf());
}

// Whatever the reason, a slot that was not bought stays locked, and the back key must be free so
// that the player can go on.
TEST_F(GearScreens, AFailedOrTooDearSlotLeavesThePlayerFree) {
    app.Expect("Failed to unlock gear slot");
    OpenScreen();
    constexpr const char* ForSale = "This is for sale. End the sale first.";
    // A 400 with a detail shows the server's own words. The other two have no body and get a
    // general title.
    const std::pair<WebResponse, const char*> failures[] = {
        {{.status = 0}, "No Connection"},
        {{.status = 400, .body = Json().Set("detail", ForSale).ToString()}, ForSale},
        {{.status = 500}, "Oops..."}};
    for (const auto& [failure, reason] : failures) {
        app.web.On("POST", "/unlockGearSlot?", failure);
        Tap(Slot(Feet));
        app.Run(0.5);
        TapButton("UNLOCK FOR 500");
        app.Run(1);
        EXPECT_TRUE(LabelReading(reason)) << testing::PrintToString(ShownTexts());
        ExpectNoScreenFaults("gear-unlock-failed-" + std::to_string(failure.status));
        EXPECT_TRUE(Slot(Feet)->IsSlotLocked());
        EXPECT_FALSE(BackKeyBlock::AnyHeld());
        PopUp::Close();
        app.Run(0.5);
    }

    // One coin less than the price of 500, so this is the highest whole balance that is still too
    // low. No request is prepared, since the player is stopped before paying.
    fees->balance = 499;
    Tap(Slot(Feet));
    app.Run(0.5);
    ExpectNoScreenFaults("gear-too-dear");
    EXPECT_TRUE(LabelReading("NOT ENOUGH CURRENCY"));
    TapButton("×");
    app.Run(0.5);
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
}

// The first entry of choice is the champ without gear: tapping it takes the bat off, and tapping
// it again changes nothing and sends nothing.
TEST_F(GearScreens, TheChampsOwnLookTakesGearOff) {
    app.web.On("POST", "/unEquip?", {.status = 200, .body = R"([
        {"characterId": "rex", "characterType": "DEFAULT", "gearSlots": [{"id": 4, "gearSubType": "Racket"}]},
        {"characterId": "bat", "characterType": "GEAR", "gearParentId": 0}])"});
    // Leaves the bat as the only piece, so the list has no other card besides the champ's own
    // look.
    std::erase_if(Store().GearModelInfoDatas, [](const Item& gear) { return gear->characterId != "bat"; });
    OpenScreen();
    Tap(Slot(Racket));
    app.Run(0.7);
    Tap(LabelReading("The champ's own look"));
    app.Run(0.1);
    EXPECT_EQ(Calls("/unEquip?"), 1);
    EXPECT_THAT(app.web.requests.back().url, testing::HasSubstr("gearId=bat&gearSlotId=4"));
    EXPECT_TRUE(Slot(Racket)->IsDefaultGear);
    Tap(LabelReading("The champ's own look"));
    EXPECT_EQ(Calls("/unEquip?"), 1);
}

// Feet is the one slot to be opened here: Headwear and Racket are open from the start, and Outfit
// costs nothing either but still waits for its grade.
TEST_F(GearScreens, FreeSlotsAreOpenedOnTheServerOnceButNotBeforeTheirGrade) {
    // Has to come before OpenScreen, because a free slot is opened when it is initialized.
    fees->price = 0;
    OpenScreen();
    // Initializes the slots a second time, as an update of the gear would. The request for Feet
    // must not be repeated.
    for (const auto& slot : screen.slots) slot->Initialize(rex);
    EXPECT_EQ(Calls("/unlockGearSlot?"), 1);
    EXPECT_EQ(Calls("gearSubType=Feet"), 1);
    EXPECT_FALSE(Slot(Feet)->IsSlotLocked());
    EXPECT_TRUE(Slot(Outfit)->IsSlotLocked());
}

TEST_F(GearScreens, ABadgeIsOnlyOnASlotThatIsOpenAndWasNotTapped) {
    *gear::GearNotificationHelper::NewGearLists = {GearCategory::HEAD, GearCategory::HAND};
    OpenScreen();
    // Looks the badge up afresh below the slot each time, so the answer is the state after the
    // last tap.
    auto hasBadge = [&](gear::GearSubType slot) {
        return Slot(slot)->Owner().GetInChildren<GearSlotNotification>()->notificationUI->IsActive();
    };
    EXPECT_TRUE(hasBadge(Headwear));
    EXPECT_FALSE(hasBadge(Feet));
    Tap(Slot(Headwear));
    EXPECT_FALSE(hasBadge(Headwear));
}

// A slot is marked if what it holds does not fit the event's filter. The bat is at grade 2, so it
// passes the filter {2} and fails {4}.
TEST_F(GearScreens, AnEventMarksWhatItDoesNotAllow) {
    auto references = SceneObject::Make()->Add<References>();
    references->BattleEventFilterSet = std::make_shared<FilterSet>(FilterSet{.Grades = {2}});
    OpenScreen();
    auto isMarked = [&](gear::GearSubType slot) { return Slot(slot)->unmetRequirementParent->ActiveSelf(); };
    EXPECT_FALSE(isMarked(Racket));
    EXPECT_TRUE(isMarked(Headwear)); // his own look is no gear
    references->BattleEventFilterSet->Grades = {4};
    // The changed filter is not noticed by itself; the slot reads it when it is initialized.
    Slot(Racket)->Initialize(rex);
    EXPECT_TRUE(isMarked(Racket));
}

// Tapping the tab of a locked slot explains the lock and leaves the list where it was, with the
// bat in front. A tab whose slot is open changes the list.
TEST_F(GearScreens, ALockedCategoryExplainsItself) {
    OpenScreen();
    Tap(Slot(Racket));
    app.Run(0.7);
    TapButton("Feet");
    ExpectNoScreenFaults("gear-locked-tab");
    EXPECT_TRUE(LabelReading("Your champ can't wear shoes yet."));
    EXPECT_EQ(list->list->GearList().front()->characterId, "bat");
    Tap(Vec2(20));
    TapButton("Head");
    app.Run(0.7);
    EXPECT_EQ(list->list->GearList().front()->characterId, "cap");
}

// Without a champ of its own the inventory falls back on the selected one. The club is worn by
// max, yet the details are asked for with rex, hence "clubrex".
TEST_F(GearScreens, TheInventoryShowsTheSelectedChampsGear) {
    Page page = MakePage("Inventory", {.title = "INVENTORY"});
    auto inventory = CharacterInventoryGearInfo::Make(page.body);
    std::string details;
    Subscription listening = GearEvents::ShowDetails->Add([&](const Item& gear, const Item& champ, const std::string&) {
        details = gear->characterId + champ->characterId;
    });
    inventory->Initialize(nullptr, GearCategory::RACKET);
    ExpectNoScreenFaults("inventory-gear");
    Tap(CardOf("club"));
    EXPECT_EQ(details, "clubrex");
    // Three upgrades make the inventory refresh again and again. If it subscribed anew each time,
    // the one tap below would be reported several times.
    for (int upgrade = 0; upgrade < 3; ++upgrade) (*GearEvents::OnGearUpgradeConfirm)(nullptr);
    // Put in place after the upgrades, so that it counts what the tap on the tab sends and nothing
    // before it.
    auto analytics = FakeStrellBi::Use();
    TapButton("Feet");
    EXPECT_THAT(analytics->Sent(), testing::SizeIs(1)) << "it listens once, however often its gear has changed";
    ExpectNoScreenFaults("inventory-gear-locked");
    EXPECT_TRUE(inventory->lockedSlotBlocker->ActiveSelf());
}
