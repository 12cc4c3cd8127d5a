/*
 * Plays whole visits of a player against a backend that the tests can reach into, to check when
 * offers pop up over the home page, how they are bought and when they stop coming. A test launches
 * the app, lifts the player to the level of offers and then leaves the home page and returns,
 * because such a return is what brings a popup. Between two offers the app's clock is pushed on by
 * two minutes, as an earlier return shows nothing. Where an app is killed, its saved files are
 * usually handed on, so what was seen or bought is checked across launches.
 */
#include "game/authentication/UserService.h"
#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"
#include "game/backend/wallet/Progress.h"
#include "game/backend/wallet/Wallets.h"
#include "game/core/utilities/Utility.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/shop/store/FakeAppStore.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/Guest.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using shop::MerchandizeOfferPopup;
using shop::ShopHandler;

namespace {

/// A player of the level from which the live-ops network sends offers.
class LiveOffersStory : public Test {
protected:
    // Backend and app hold the xp separately. The level is written into the backend's record, and
    // the copy that the lambda returns is set in the app, so both agree. The six seconds
    // afterwards give the offers time to arrive. The user id is asked for anew at each call, so
    // after a change of account it lifts the new player.
    void ReachLevelOfOffers() {
        std::string me = authentication::UserService::GetUserId();
        auto xp = phone.Server()([&](backend::Backend& server) {
            auto& kept = server.Get<backend::Progress>().Of(me).xp;
            kept.level = 6;
            return kept;
        });
        wallet_and_xp::XP::Instance()->Set(xp);
        phone.Run(6);
    }
    // A popup is tied to entering the home page, so he has to leave it first. The pauses let each
    // page settle before the next tap.
    void ComeHome() {
        phone.Tap("Contests");
        phone.Run(1);
        phone.Tap("Home");
        phone.Run(1);
    }
    static bool IsInShop(const char* offer) { return bool(ShopHandler::Instance()->GetShopItemForKinoa(offer)); }

    TestPhone phone{TestPhone::Wire::Memory};
};

}

TEST_F(LiveOffersStory, OnesComeOverTheHomePageWithPausesBetween) {
    LaunchAsRegular(phone);
    ReachLevelOfOffers();
    phone.Tap("Contests");
    phone.Run(1);
    // The offer is already due here, but it must not come over another page.
    EXPECT_FALSE(phone.Shows("Fresh Legs"));
    phone.Tap("Home");
    phone.WaitForText("Fresh Legs");
    ExpectNoScreenFaults("live-offer");
    // Closing it without buying is enough for it to count as seen.
    phone.PressBack();
    ComeHome();
    // This return comes too soon after the first offer, so the second one has to wait.
    EXPECT_FALSE(*MerchandizeOfferPopup::Shown);

    // Moving the clock saves running the app through the whole pause.
    phone.App().clock.utc += std::chrono::minutes(2);
    ComeHome();
    phone.WaitForText("The Owl Strikes at Night");

    // What he has seen doesn't come again, but waits in the shop.
    phone.Kill(phone.ReadFiles());
    phone.Launch();
    phone.WaitForPanel(ui::PanelType::LaunchpadPanel);
    phone.Run(6);
    // The return at 0 minutes could be quiet just because of the pause. The one at 2 minutes rules
    // that out, so the silence must come from the offers having been seen.
    for (int minutes : {0, 2}) {
        phone.App().clock.utc += std::chrono::minutes(minutes);
        ComeHome();
        EXPECT_FALSE(*MerchandizeOfferPopup::Shown) << minutes;
    }
    EXPECT_TRUE(IsInShop("fresh_legs") && IsInShop("night_owl_racket"));
}

TEST_F(LiveOffersStory, OneThatIsDueAfterAMatchWaitsUntilItCanBeSeen) {
    ShortenMatches(phone);
    LaunchAsRegular(phone);
    ReachLevelOfOffers();
    phone.Tap("QUICK PLAY");
    WaitForCourt(phone);
    PlayBadly();
    LeaveResult(phone);
    phone.Run(1);
    // He has just left the result, and the due offer must not have opened out of sight, where it
    // would keep this flag set.
    EXPECT_FALSE(*ui::UiManager::IsPopupActive) << "or the counters above would be dead";
    ComeHome();
    phone.WaitForText("Fresh Legs");
}

TEST_F(LiveOffersStory, TheyAreCollectedAndBoughtOverTheHomePage) {
    LaunchAsRegular(phone);
    // The id is read while the lambda is being made, so on the app's side, before the backend is
    // entered.
    phone.Server()([me = authentication::UserService::GetUserId()](backend::Backend& server) {
        server.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
        server.Get<backend::Wallets>().Book(me, "gift", {.virtuals = {{"COINS", 500}}}, "Gift");
    });
    ReachLevelOfOffers();
    // The three ways to pay go through the same steps. The rows stand in the order in which the
    // offers come, one for each return home, and the price is what the button reads. A gift ends
    // with Collect, a purchase with OK.
    const struct {
        const char *name, *title, *button, *end;
    } offers[] = {{"gift", "Fresh Legs", "FREE", "Collect"},
                  {"coins", "The Owl Strikes at Night", "900", "OK"},
                  {"money", "Tiger's Treasure", "$2.99", "OK"}};
    for (const auto& [name, title, button, end] : offers) {
        ComeHome();
        phone.WaitForText(title);
        phone.Run(1);
        ExpectNoScreenFaults(fmt::format("live-{}", name));
        phone.Tap(button);
        phone.WaitForButton(end);
        ExpectNoScreenFaults(fmt::format("live-{}-had", name));
        phone.Tap(end);
        phone.Run(1);
        phone.App().clock.utc += std::chrono::minutes(2);
    }
    // He starts with 500 and is given 500 more, which makes 1000. The free offer adds 150, the
    // owl's costs 900 and the paid one brings 2000, so 2250 are left.
    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->AmountOf("COINS"), 1000 + 150 - 900 + 2000);
}

TEST_F(LiveOffersStory, TheyHoldNobodyWhenTheServerDoesNotAnswer) {
    LaunchAsRegular(phone);
    phone.Server()([me = authentication::UserService::GetUserId()](backend::Backend& server) {
        server.Get<backend::Wallets>().Book(me, "gift", {.virtuals = {{"COINS", 500}}}, "Gift");
    });
    ReachLevelOfOffers();
    auto coins = [] { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); };
    // The last value is the balance once the late answer is in: 1000 + 150 = 1150 after the gift,
    // then 1150 - 900 = 250 after the purchase. The way out differs too, as the gift is closed
    // with its cross and the purchase with OK.
    for (const auto& [title, button, wayOut, after] :
         {std::tuple("Fresh Legs", "FREE", "×", 1150), {"The Owl Strikes at Night", "900", "OK", 250}}) {
        SCOPED_TRACE(title);
        ComeHome();
        phone.WaitForText(title);
        // The hold has to be set before the tap, or the answer could arrive at once.
        phone.Web().Hold();
        phone.Tap(button);
        // After this wait the popup must let him go although no answer has come.
        phone.Run(11);
        phone.Tap(wayOut);
        phone.Tap("Contests");
        // The answer now arrives while he is on another page, and the booking must still reach his
        // wallet.
        phone.Web().Release();
        phone.WaitFor("the booking", [&] { return coins() == after; });
        phone.App().clock.utc += std::chrono::minutes(2);
    }
    // He is told of the purchase although he left its popup before the answer came.
    phone.WaitForText("NIGHT OWL RACKET: purchase successful");
}

TEST_F(LiveOffersStory, WhoCantPayForOneCanLeaveIt) {
    LaunchAsRegular(phone);
    ReachLevelOfOffers();
    ComeHome();
    phone.WaitForText("Fresh Legs");
    phone.PressBack();
    phone.App().clock.utc += std::chrono::minutes(2);
    ComeHome();
    // No coins were given to him in this test, so his 500 don't cover the 900.
    phone.Tap("900");
    phone.WaitForText("NOT ENOUGH CURRENCY");
    phone.PressBack();
    phone.Run(1);
    // With the message closed, the offer beneath it has to take taps again, or he would be stuck
    // on it.
    EXPECT_TRUE(CanBeReached(ButtonReading("900")));
    phone.PressBack();
    phone.Tap("Contests");
}

TEST_F(LiveOffersStory, OneWhoseAnswerComesWhileHeBuysAnotherIsSoldOutToo) {
    LaunchAsRegular(phone);
    phone.Server()([me = authentication::UserService::GetUserId()](backend::Backend& server) {
        server.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
        server.Get<backend::Wallets>().Book(me, "gift", {.virtuals = {{"COINS", 500}}}, "Gift");
    });
    // The shop is opened before the offers exist, so they have to turn up in a shop that is
    // already showing.
    phone.Tap("Shop");
    ReachLevelOfOffers();
    phone.Tap("Offers");
    // The hold names one request, so the purchase for coins hangs while the one for money can go
    // on.
    phone.Web().Hold("buyShopItem");
    // He buys the owl's offer, leaves it unanswered with OK and starts to buy the next one. The
    // release then lets the first answer in while the second purchase is on the screen.
    for (const char* button : {"The Owl Strikes at Night", "900", "OK", "Tiger's Treasure", "$2.99"}) phone.Tap(button);
    phone.Web().Release();
    phone.Tap("OK");
    for (const char* offer : {"night_owl_racket", "tiger_bundle"})
        EXPECT_TRUE(ShopHandler::Instance()->GetShopItemForKinoa(offer)->PurchaseLimitReached()) << offer;
}

TEST_F(LiveOffersStory, AGiftThatHeTookInTheShopIsNotOfferedAgain) {
    LaunchAsRegular(phone);
    phone.Tap("Shop");
    ReachLevelOfOffers();
    phone.Tap("Offers");
    phone.Tap("Fresh Legs");
    phone.Tap("FREE");
    phone.Tap("Collect");
    phone.WaitForText("SOLD OUT");

    // He took the gift in the shop and has not met it as a popup, so its absence after the launch
    // can't come from having been seen.
    phone.Kill(phone.ReadFiles());
    phone.Launch();
    phone.WaitForPanel(ui::PanelType::LaunchpadPanel);
    phone.Run(6);
    ComeHome();
    EXPECT_FALSE(*MerchandizeOfferPopup::Shown);
}

TEST_F(LiveOffersStory, OneThatIsPaidWhileTheAppIsClosedIsSoldOut) {
    phone.Server()([](backend::Backend& server) {
        server.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
    });
    LaunchAsRegular(phone);
    // The test keeps its own hold on the store, so the pending purchase outlives the app. The cast
    // gives null for any other kind of store, so the fake must be the current one by now.
    auto store = std::dynamic_pointer_cast<shop::FakeAppStore>(*shop::AppStore::Current);
    store->deferred = {"live_tiger_bundle"};
    phone.Tap("Shop");
    ReachLevelOfOffers();
    phone.Tap("Offers");
    phone.Tap("Tiger's Treasure");
    phone.Run(1);
    phone.Tap("$2.99");
    phone.WaitForText("STILL PROCESSING");
    auto left = [] { return ShopHandler::Instance()->GetShopItemForKinoa("tiger_bundle")->GetPurchaseLimit(); };
    // A purchase that is still being processed must not use up the limit.
    EXPECT_EQ(left(), 1);

    phone.Kill(phone.ReadFiles());
    // With nothing deferred any more, the payment can go through. The same store has to be put
    // back before the launch, or the app would not find the pending purchase.
    store->deferred.clear();
    shop::AppStore::Current = store;
    phone.Launch();
    phone.WaitForPanel(ui::PanelType::LaunchpadPanel);
    phone.Run(6);
    // The purchase has to be settled on both sides: the store has nothing left to hand over, and
    // the one piece allowed is used up.
    EXPECT_THAT(store->pending, IsEmpty());
    EXPECT_EQ(left(), 0);
}

TEST_F(LiveOffersStory, ANudgeDoesntFollowHimToTheNextScreen) {
    LaunchAsRegular(phone);
    phone.Run(2);
    // The empty name is the counter-check: he stays on the home page, and there the nudge must
    // appear. Without it the test would also pass if nudges didn't work at all.
    for (const std::string next : {"Events", "Ranks", "FREE", ""}) {
        phone.Tap("Contests");
        phone.Run(1);
        (*launchpad::LobbyHooks::OnNudgeTriggerValue)("no_of_matches", 30);
        phone.Tap("Home");
        // At 0.8 seconds after the return he moves on, so the nudge falls due when he has already
        // left.
        phone.Run(0.8);
        if (next != "") phone.TapAt(MiddleOf(LabelReading(next)));
        phone.Run(2);
        EXPECT_EQ(phone.Shows("Rally Reward"), next == "") << next;
        // In the round in which he stayed no screen was opened, so there is nothing to go back
        // from.
        if (next != "") phone.PressBack();
        phone.Run(1);
    }
}

TEST_F(LiveOffersStory, AGuestsOffersDontFollowHimIntoAnAccount) {
    // The first launch makes the account known to the backend. Killing the app with no files then
    // clears the phone, so the next launch can be a guest's.
    phone.LaunchSignedIn();
    phone.Kill({});
    LaunchAsGuest(phone);
    core::Utility::SetFueMatchCompleted();
    ReachLevelOfOffers();
    EXPECT_TRUE(IsInShop("fresh_legs"));
    SwitchToAccount(phone);
    phone.Run(6);
    // The account is still below the level of offers, so anything found here would be left over
    // from the guest.
    EXPECT_FALSE(IsInShop("fresh_legs"));
    ReachLevelOfOffers();
    EXPECT_TRUE(IsInShop("fresh_legs"));
    ComeHome();
    phone.WaitForText("Fresh Legs");
}
