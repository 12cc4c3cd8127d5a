/*
 * Plays the lucky wheel through its real screen, from the FREE SPIN button on the profile to the
 * claimed prize and back. The server is told which slot to pick, so that coins, progress and the
 * number of calls can be foretold. A flow opens the screen, sets the slot, taps FREE or pays, and
 * waits for rest before it leaves, since a running spin blocks the back key. Failures are made by
 * changing the answer to one call or by holding the wire.
 */
#include "game/backend/spinner/Spinner.h"
#include "game/backend/wallet/Wallets.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/models/SpinnerRecords.h"
#include "game/spinner/popups/RewardPopup.h"
#include "game/spinner/screen/SpinnerPanel.h"
#include "game/spinner/wheel/SpinWheelManager.h"
#include "game/ui/build/Style.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/boosters/StoredBoost.h"
#include "tests/stories/profile/ProfileTest.h"

namespace spinner {
namespace {

// Parts of the urls by which calls are answered, altered or counted: the wheel's state, the slot
// of a spin and the booking of its prize.
constexpr const char *Status = "userSpinnerRewardStatus", *Pick = "getSelectedSpinSlot",
                     *Credit = "creditSpinnerRewards";
/// Of the shipped wheel.
constexpr int Jackpot = 0, FiftyCoins = 1, XpBooster = 2, Nothing = 4, Fee = 150;

class DailySpinner : public profile::ProfileTest {
protected:
    DailySpinner() {
        LaunchAsRegular(phone);
        OpenProfile();
    }

    static SpinnerPanel& Screen() {
        return *PanelManager::GetRegisteredPanel<SpinnerPanel>(PanelType::FortuneWheelPanel);
    }
    // The panel must be on the screen before its wheel can be reached, hence the waits. Both
    // speeds get the same 2000, and they are set again on each opening.
    void Open() {
        phone.Tap("FREE SPIN");
        phone.WaitForButton("i");
        phone.WaitForText("Lucky Wheel");
        Screen().spinWheelManager->spinSpeed = Screen().spinWheelManager->minSpinSpeed = 2000;
    }
    // Holds for all later spins and not just for the next one, which lets one call serve six paid
    // spins. The inner lambda copies the slot because it outlives this call.
    void LandOn(int slot) {
        phone.Server()(
            [&](backend::Backend& server) { server.Get<backend::Spinner>().pick = [slot](auto&) { return slot; }; });
    }
    // Both fingers hit the same point, so a button that still listens after the first tap would
    // act twice.
    void TapTwice(const std::string& text) {
        Vec2 button = phone.WaitForButton(text);
        phone.TapWithTwoFingers(button, button);
    }
    // Waits for the spin before it to end, so it can be called in a loop. The button is found by
    // its place and not by a caption.
    void PayForASpin() {
        WaitForRest();
        phone.TapAt(MiddleOf(Screen().paidSpinButton->Get<Rect>()));
    }
    // The back key is blocked during a spin, so the spin is over when nobody holds the block any
    // more. Any holder counts, not just the spinner.
    void WaitForRest() {
        phone.WaitFor("the spin's end", [] { return !BackKeyBlock::AnyHeld(); }, 60);
        phone.Run(0.5);
    }
    // A press during the spin would be swallowed, so the wait has to come first.
    void LeaveByTheBackKey() {
        WaitForRest();
        phone.PressBack();
        ExpectTheProfile();
    }
    // The profile is a page within the launchpad panel, so the stack must hold that one entry; a
    // spinner left behind would show up in it.
    void ExpectTheProfile() {
        phone.WaitForButton("Edit profile");
        EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("LaunchpadPanel"));
        EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Profile);
    }
    static int Coins() { return wallet_and_xp::Wallet::Instance()->GetVirtualWallet()->Amount; }
};

TEST_F(DailySpinner, AFreeSpinPaysOnceAndTheNextCostsCoins) {
    int before = Coins();
    Open();
    ExpectNoScreenFaults("spinner");
    EXPECT_THAT(ShownTexts(), testing::Not(testing::Contains(testing::StartsWith("Free in"))));
    phone.Tap("i");
    ExpectNoScreenFaults("spinner-chances");
    phone.PressBack();
    EXPECT_EQ(Reported("str_field1=spin_reward_info str_field11=-1"), 1u);

    LandOn(FiftyCoins);
    TapTwice("FREE");
    // Pressed while the wheel turns, and again below while the popup is up: neither press may
    // leave the screen or lose the prize.
    phone.PressBack();
    phone.WaitForText("CONGRATS!");
    phone.PressBack();
    ExpectNoScreenFaults("spinner-coins");
    TapTwice("CLAIM");
    WaitForRest();
    // FREE and CLAIM were both hit by two fingers, yet there is one credit, one step of progress
    // and 50 coins.
    EXPECT_EQ(Coins(), before + 50);
    EXPECT_EQ(phone.CountCalls(Credit), 1u);
    EXPECT_EQ(SpinnerModels::Above(Screen()).user->CurrentProgression.Value(), 1);
    EXPECT_FALSE(phone.Shows("FREE"));
    ExpectNoScreenFaults("spinner-waiting");

    LandOn(XpBooster);
    PayForASpin();
    phone.WaitForButton("CLAIM");
    ExpectNoScreenFaults("spinner-booster");
    phone.Tap("CLAIM");
    LeaveByTheBackKey();
    EXPECT_THAT(analytics->Sent(),
                testing::Contains(testing::AllOf(testing::HasSubstr("view_gone str_field1=spinner str_field11=COINS"),
                                                 testing::HasSubstr(" int_field8=0 "))));
    // With 1000 coins at the start he has 1050 after the free spin and 900 after the paid one, as
    // the booster brings no coins.
    EXPECT_EQ(Coins(), before + 50 - Fee);
    EXPECT_GT(wallet_and_xp::StoredBoost::Of(gameContent::RewardType::XPMultiplier).End(),
              TimeUtility::GetServerTime());
    EXPECT_FALSE(phone.Shows("FREE SPIN"));
    EXPECT_THAT(ShownTexts(), testing::Contains(testing::StartsWith("Boost Ends In")));
    ExpectNoScreenFaults("profile-boosted");
}

/// Only the phone's date goes on while it sleeps.
TEST_F(DailySpinner, IsFreeAgainAfterTheNightThatThePhoneSleptThrough) {
    Open();
    LandOn(FiftyCoins);
    phone.Tap("FREE");
    phone.Tap("CLAIM");
    WaitForRest();
    EXPECT_FALSE(phone.Shows("FREE"));
    phone.App().Pause(true);
    // The server's date moves along with the phone's, or the two would disagree on whether the
    // next free spin is due. The app is paused meanwhile and has to notice the jump when it
    // resumes.
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()})
        app->clock.utc += std::chrono::hours(13);
    phone.App().Pause(false);
    phone.WaitForButton("FREE");
    LeaveByTheBackKey();
    phone.WaitForButton("FREE SPIN");
}

TEST_F(DailySpinner, HasAnotherCampaignAfterAWeekThatThePhoneSleptThrough) {
    Open();
    LandOn(FiftyCoins);
    phone.Tap("FREE");
    phone.Tap("CLAIM");
    WaitForRest();
    phone.App().Pause(true);
    // A new campaign shows seven days left, so after eight days the first one has run out and the
    // progress is back at 0.
    for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()}) app->clock.utc += std::chrono::days(8);
    phone.App().Pause(false);
    phone.WaitFor("the new campaign",
                  [] { return SpinnerModels::Above(Screen()).user->CurrentProgression.Value() == 0; });
    EXPECT_TRUE(phone.Shows("Days left: 7"));
}

TEST_F(DailySpinner, IsOverAlsoForWhoClosesTheAppBeforeHeClaimsHisPrize) {
    Open();
    LandOn(FiftyCoins);
    phone.Tap("FREE");
    // CLAIM is shown after the credit has been booked, so the spin is spent although the prize is
    // never tapped.
    phone.WaitForButton("CLAIM");
    phone.Restart();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    OpenProfile();
    phone.WaitForButton("Edit profile");
    EXPECT_FALSE(phone.Shows("FREE SPIN"));
}

TEST_F(DailySpinner, TheLastSpinBringsTheFinalRewardAndANewCampaign) {
    int before = Coins();
    Open();
    LandOn(Jackpot);
    phone.Tap("FREE");
    phone.WaitForText("Jackpot");
    phone.Tap("CLAIM");
    LandOn(Nothing);
    // Together with the free spin these make seven, after which the final reward comes up. A spin
    // that lands on Nothing leaves no prize to claim, so the next one can follow at once.
    for (int spin = 0; spin < 6; ++spin) PayForASpin();
    phone.WaitForButton("CLAIM");
    ExpectNoScreenFaults("spinner-final");
    TapTwice("CLAIM");
    WaitForRest();
    EXPECT_EQ(phone.CountCalls(Status), 2u);
    EXPECT_EQ(Reported("str_field1=claim_jackpot"), 1u);
    // The jackpot and the final reward bring 1500 together and six spins cost 900, so he ends with
    // 600 more than before.
    EXPECT_EQ(Coins(), before + 1000 - 6 * Fee + 500);
    EXPECT_EQ(SpinnerModels::Above(Screen()).user->CurrentProgression.Value(), 0);
    LeaveByTheBackKey();
}

TEST_F(DailySpinner, EachFailingCallFreesTheScreenAndShowsNoPrize) {
    int before = Coins();
    LandOn(FiftyCoins);
    // The message joins the detail from the body and the status, which gives "Closed. 500".
    Answer("GET", Status, 500, R"({"detail": "Closed."})");
    phone.Tap("FREE SPIN");
    phone.WaitForText("Closed. 500");
    phone.Tap("Exit");
    ExpectTheProfile();
    PassOn("GET", Status);

    // The second case answers with a good status but a slot number that the screen has to refuse,
    // so it must end like the failed calls.
    const struct {
        const char *method, *url;
        int status;
        const char* body;
    } failures[] = {{"GET", Pick, 500, ""}, {"GET", Pick, 200, R"({"slotNumber": 8})"}, {"POST", Credit, 500, ""}};
    // Each round starts on the profile and puts the real answer back at its end. Nothing was
    // booked, so FREE must still be there for the next round.
    for (const auto& [method, url, status, body] : failures) {
        Open();
        Answer(method, url, status, body);
        phone.Tap("FREE");
        phone.Tap("Exit");
        WaitForRest();
        phone.Run(2);
        EXPECT_FALSE(phone.Shows("CLAIM"));
        phone.WaitForButton("FREE");
        LeaveByTheBackKey();
        PassOn(method, url);
    }
    EXPECT_EQ(Coins(), before);
}

TEST_F(DailySpinner, AFreeSpinWhoseCreditWasBookedButNotHeardOfIsOver) {
    Open();
    LandOn(FiftyCoins);
    phone.Web().On("POST", Credit, [this](const WebRequest& request) {
        // The server books the prize, but its answer is dropped and the app hears of a 502. The
        // app therefore may not conclude from the failure that the free spin is still to be had.
        phone.PassOn(request);
        return WebResponse{.status = 502};
    });
    phone.Tap("FREE");
    phone.Tap("Exit");
    WaitForRest();
    phone.Run(2);
    EXPECT_FALSE(phone.Shows("FREE"));
    LeaveByTheBackKey();
}

TEST_F(DailySpinner, ASilentServerStopsTheWheelAfterHalfAMinute) {
    Open();
    // The calls are held and not refused, so it is the panel's own timeout that has to end the
    // spin. The late answer after the release may not lead to a credit.
    phone.Web().Hold();
    phone.Tap("FREE");
    phone.Run(SpinnerPanel::TIMEOUT);
    phone.Web().Release();
    phone.Tap("Retry");
    phone.Run(15);
    EXPECT_EQ(phone.CountCalls(Credit), 0u);
    LeaveByTheBackKey();
}

TEST_F(DailySpinner, TheHomeButtonLeavesOnceAndAnotherScreenEndsASpin) {
    Open();
    phone.Tap("FREE");
    // Opened while the spin is on. The wait in LeaveByTheBackKey would run out if the ended spin
    // kept its block on the back key.
    PanelManager::ShowContentPanel(PanelType::SettingsPanel);
    phone.WaitForPanel(PanelType::SettingsPanel);
    LeaveByTheBackKey();
    Open();
    Vec2 home = MiddleOf(Screen()._buttons.at(2));
    phone.TapWithTwoFingers(home, home);
    phone.WaitForButton("Events");
    EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("LaunchpadPanel"));
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Playground);
}

TEST_F(DailySpinner, ShardsGoThroughTheRewardFlowAndTooSmallWinningsBuyNoSpin) {
    // Lets the server answer and rewrites two fields: the slot pays in another currency, and a
    // paid spin costs 999 in real currency. It must be in place before Open, as the state is read
    // then.
    phone.Web().On("GET", Status, [this](const WebRequest& request) {
        WebResponse answer = phone.PassOn(request);
        auto config = FromJson<WheelConfigServerModel>(answer.body);
        config.spinnerRewardDto.slots[FiftyCoins].dailyRewardList[0].currencyType = "PUSH_S";
        config.spinnerRewardDto.paidSpin.realCurrencyFee = {999, GameConfigManager::Instance->GetRealCurrencyCode()};
        answer.body = WriteJson(config);
        return answer;
    });
    Open();
    LandOn(FiftyCoins);
    phone.Tap("FREE");
    phone.Tap("Collect");
    WaitForRest();
    EXPECT_EQ(SpinnerModels::Above(Screen()).user->CurrentProgression.Value(), 1);

    // As if the winnings had shrunk since the button last looked.
    Screen().paidSpinButton->Get<Button>()->interactable = true;
    core::FakeCloudPlatform::Use()->settings.active["enable_insufficiency_flow"] = "false";
    PayForASpin();
    phone.Tap("Go to Profile");
    ExpectTheProfile();
    // The one pick belongs to the free spin; the paid one was turned down before it asked for a
    // slot.
    EXPECT_EQ(phone.CountCalls(Pick), 1u);
}

TEST_F(DailySpinner, ThePlainPopupShowsItsFieldsAndOneButton) {
    auto popup = RewardPopup::Make();
    popup->title = "Well done";
    // The text holds a backslash and an n as two characters, which the popup turns into a line
    // break.
    popup->message = "You got\\n50 Coins";
    popup->icon = NamedPicture("coin");
    popup->claimString = "TAKE";
    popup->ActivateButton(true);
    Subscription claim = popup->ClaimButtonAddListener([&] { popup->Hide(); });
    popup->Show();
    ExpectNoScreenFaults("spinner-plain");
    EXPECT_EQ(popup->messageText->text, "You got\n50 Coins");
    EXPECT_FALSE(phone.Shows("TRY AGAIN"));
    phone.Tap("TAKE");
    EXPECT_FALSE(phone.Shows("Well done"));
}

}
}
