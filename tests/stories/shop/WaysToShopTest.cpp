// Whoever can't pay is led to the shop, from wherever he is, and goes on from there.

#include "engine/scene/World.h"
#include "game/authentication/UserService.h"
#include "game/backend/spinner/Spinner.h"
#include "game/backend/wallet/Wallets.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/gear/GearInfoList.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/launchpad/events/select/EventModeSelectCard.h"
#include "game/shop/page/DarizeShopTab.h"
#include "game/spinner/screen/SpinnerPanel.h"
#include "game/story/FirstVisit.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace ui;

namespace {

// Every test here ends in ExpectShop, so that is the one place that says what having arrived in
// the shop means.
class WaysToShop : public testing::Test {
protected:
    WaysToShop() {
        ShortenMatches(phone);
        LaunchAsRegular(phone);
        story::FirstVisit::End();
    }

    // Brings the wallet to exactly this amount by booking the difference in the back end. With 500
    // coins and a target of 100, spent is 400 and -400 is booked; a wallet below the target gets a
    // negative spent, and so coins are added.
    void LeaveCoins(int amount) {
        auto coins = [] { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); };
        const int spent = coins() - amount;
        phone.Server()([&, id = authentication::UserService::GetUserId()](backend::Backend& backend) {
            backend.Get<backend::Wallets>().Book(id, "spent", {.virtuals = {{"COINS", -spent}}}, "Test");
        });
        // The booking is made on the server, so the app may still hold the old balance. A tap
        // before it has caught up could find enough coins and never lead to the shop.
        phone.WaitFor("the balance", [&] { return coins() == amount; });
    }
    void GoToShop() {
        phone.Tap("GO TO SHOP");
        ExpectShop("Today");
    }
    // The section is the part of the shop that must be in view, as the ways in differ in where
    // they lead: "Today", "Season Gear" or "Season Chests".
    void ExpectShop(const char* section) {
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        phone.WaitForText(section);
        phone.Run(1);
        // The shop is a page of the launchpad and not a panel of its own. A popup or match panel
        // left open on the way would show up as a second entry in the stack.
        EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("LaunchpadPanel"));
        EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::SeasonalShop);
    }
    // The way to the pass bears the title of the running season, so the label is looked up by that
    // title and not by a fixed text. Waiting for "Events" first makes sure that the lobby is there
    // to be searched.
    void OpenPass() {
        const std::string& season = challenges::ChallengeFlowCoordinator::Instance()->GetSeasonTitle();
        phone.WaitForButton("Events");
        phone.TapAt(MiddleOf(LabelReading(season)));
        phone.WaitForPanel(PanelType::BattlePassPanel);
    }
    // The first spin is free, so it has to be used up before the wheel asks for coins. The pick is
    // fixed because a prize in coins could pay for the second spin.
    void PayForASpin() {
        phone.Server()([](backend::Backend& server) {
            server.Get<backend::Spinner>().pick = [](auto&) { return 4; }; // wins nothing
        });
        phone.Tap("Profile");
        phone.Tap("FREE SPIN");
        phone.Tap("FREE");
        // The free spin gets ten seconds to run out before the button for the paid one is tapped.
        phone.Run(10);
        auto wheel = PanelManager::GetRegisteredPanel<spinner::SpinnerPanel>(PanelType::FortuneWheelPanel);
        phone.TapAt(MiddleOf(wheel->paidSpinButton->Get<Rect>()));
    }
    void TapGearSlot(gear::GearSubType slot) {
        phone.Tap("Champs");
        phone.WaitForPanel(PanelType::CharacterInfoPanel);
        phone.Run(1);
        auto panel = PanelManager::GetRegisteredPanel<character::CharacterInfoPanel>(PanelType::CharacterInfoPanel);
        // The number of the enum value is the index into gearSlots, so the slots of the panel must
        // stand in the order of GearSubType.
        phone.TapAt(MiddleOf(panel->characterInfo->gearSlots[static_cast<int>(slot)]));
        phone.Run(1);
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

}

TEST_F(WaysToShop, LeadFromWhateverCostsTooMuch) {
    LeaveCoins(0);
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"an event", [&] { TapEvent(phone, "Club Match"); }},
        {"a tournament", [&] { TapEvent(phone, "Marksman Cup"); }},
        {"the pass", [&] { OpenPass(), phone.Tap("SKIP"), phone.Tap("CONFIRM"); }},
        {"the wheel", [&] { PayForASpin(); }},
        {"a gear slot", [&] { TapGearSlot(gear::GearSubType::Feet); }}};
    // All ways share one launch and one empty wallet. Going home at the end of each round puts him
    // back in the lobby, where the next way begins.
    for (const auto& [name, open] : ways) {
        SCOPED_TRACE(name);
        open();
        GoToShop();
        phone.Tap("Home");
        phone.Run(2);
    }
}

TEST_F(WaysToShop, LeadFromAResultAndOnToTheNextMatch) {
    // The 100 coins let him into one Club Match, and what is left after it does not pay for
    // another.
    LeaveCoins(100);
    TapEvent(phone, "Club Match");
    WaitForCourt(phone);
    // A win could bring coins, and then NEW MATCH might start a match instead of leading to the
    // shop.
    PlayBadly();
    WaitForResult(phone);
    phone.Tap("NEW MATCH");
    GoToShop();

    // From here on the broken-off new match must have left nothing behind: the list of events
    // opens and closes, another event can be played to its end, and the shop opens as usual.
    phone.Tap("Home");
    phone.Tap("Events");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.PressBack();
    phone.WaitForButton("QUICK PLAY");
    TapEvent(phone, "Friendly Rally");
    PlayUntilResult(phone);
    LeaveResult(phone);
    phone.Tap("Shop");
    ExpectShop("Today");
}

TEST_F(WaysToShop, LeadFromTheResultOfAMatchThatWasChosenInTheListOfEvents) {
    LeaveCoins(100);
    phone.Tap("Events");
    phone.WaitForText("Club Match");
    phone.Run(1);
    // Each card has its own play button, so the label with the name is found first, and then the
    // card around it.
    phone.TapAt(
        MiddleOf(LabelReading("Club Match")->Owner().GetInParents<launchpad::EventModeSelectCard>()->playButton));
    WaitForCourt(phone);
    PlayBadly();
    WaitForResult(phone);
    phone.Tap("NEW MATCH");
    GoToShop();
}

TEST_F(WaysToShop, LeadFromTheEndOfEachListOfGear) {
    const std::pair<const char*, std::function<void()>> lists[] = {
        {"champ", [&] { TapGearSlot(gear::GearSubType::Headwear); }},
        {"inventory", [&] { phone.Tap("Champs"), phone.Tap("Inventory"), phone.Run(1), phone.Tap("Gear"); }}};
    for (const auto& [name, open] : lists) {
        SCOPED_TRACE(name);
        open();
        phone.Run(1);
        // More than one list can exist at once, and only those in view are scrolled. The button to
        // the shop comes after the last piece of gear, so the list goes to its last index, which
        // is 11 for 12 entries.
        for (const auto& list : FindAll<inventory::GearInfoList>())
            if (list->ActiveAndEnabled()) list->loopGridView->MoveTo(list->loopGridView->Count() - 1);
        ExpectNoScreenFaults(std::string("shop-from-gear-") + name);
        phone.Tap("Find more gear in the shop");
        ExpectShop("Season Gear");
        ExpectNoScreenFaults(std::string("shop-gear-") + name);
        phone.Tap("Home");
        phone.Run(2);
    }
}

TEST_F(WaysToShop, ThePassLeadsToTheSeasonsSection) {
    // The first round meets a shop that has not been opened in this test, the second one that has.
    // Both must land on the season's section.
    for (int visit = 0; visit < 2; ++visit) {
        OpenPass();
        phone.Tap("Shop");
        ExpectShop("Season Chests");
        // From the shop's own header he comes back to it, also before it has shown anything.
        phone.Tap("Home");
    }
}
