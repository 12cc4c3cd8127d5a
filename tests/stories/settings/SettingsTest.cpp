/*
 * Tests the settings, the invitations, the cash screens and the token wallet in a launched app.
 * The fixture launches the phone, books money at its back end and finds its way through the lobby,
 * while links, shared texts and analytics are caught instead of leaving the app. Many tests hold,
 * lose or spoil a web answer to see that a request takes effect once and that a late one does no
 * harm. The last two let a second player use the same phone and look for traces of the first.
 */
#include "engine/device/Device.h"
#include "engine/render/Sprite.h"
#include "engine/scene/World.h"
#include "engine/storage/DataFolder.h"
#include "game/authentication/UserService.h"
#include "game/backend/wallet/Wallets.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/device/Clipboard.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/platform/ShareSheet.h"
#include "game/core/presentation/HourGlass.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Utility.h"
#include "game/inventory/CharacterItem.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/settings/cash/TransactionsPanel.h"
#include "game/settings/cash/WalletPanel.h"
#include "game/settings/cash/WithdrawPopup.h"
#include "game/settings/panel/DebugSection.h"
#include "game/settings/panel/SettingsPanel.h"
#include "game/settings/spare/SettingsPanel.h"
#include "game/settings/token/QELCollectibles.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"
#include "tests/support/Guest.h"
#include "tests/support/PlayEvent.h"
#include "tests/support/Touch.h"

using namespace settings;
using namespace testing;
using authentication::UserService;

namespace {

// A second account, for the friend who is named in a referral and for the player who takes over
// the phone.
constexpr const char* OtherNumber = "2025550177";

class Account : public Test {
protected:
    void Launch(const char* number = TestPhone::Number) {
        LaunchAsRegular(phone, number);
        Listen();
    }
    // Catches what would leave the app. LaunchAgain and the plain launch helper don't call it, so
    // tests that start that way have no analytics and must not use Events.
    void Listen() {
        analytics = FakeStrellBi::Use();
        links = UrlOpener::OnOpen->Add([this](const std::string& url) { opened.push_back(url); });
        sheet = ShareSheet::Open->Add([this](const std::string& text, const ShareSheet::Answer& tell) {
            sharedText = text;
            answerSheet = tell;
        });
    }
    // Books for the player who is signed in at the moment. Each booking gets its own running
    // number as id, so that two equal amounts still count as two. The short run gives the app time
    // to take in the change.
    void Book(const backend::Booking& booking, const char* description = "Prize") {
        std::string user = UserService::GetUserId();
        phone.Server()([&](backend::Backend& backend) {
            backend.Get<backend::Wallets>().Book(user, ToText(++bookings), booking, description);
        });
        phone.Run(0.1);
    }
    /// The header's buttons have no text.
    void TapInLobby(const char* path) {
        engine::Ref<SceneObject> object = launchpad::LaunchpadPanel::Registered()->Header->Owner().FindBelow(path);
        engine::Ref<Button> button = object->GetInChildren<Button>(true);
        phone.WaitFor(path, [&] { return CanBeReached(button); });
        phone.Run(0.7);
        // Both fingers land on the same button. A second copy of the screen would show when the
        // test goes back, because GoBackTo presses back only once.
        phone.TapWithTwoFingers(MiddleOf(button), MiddleOf(button));
    }
    void OpenSettings() {
        TapInLobby("Button settings");
        phone.WaitForPanel(PanelType::SettingsPanel);
    }
    /// The counters respond once the lobby has come up after the first match.
    void LaunchAgain() {
        LaunchAsRegular(phone);
        phone.Restart();
        phone.WaitForPanel(PanelType::LaunchpadPanel);
    }
    void OpenTokenWallet() {
        TapInLobby("RealCurrency");
        phone.WaitForPanel(PanelType::QELWallet);
    }
    void OpenLedger() {
        phone.Tap("History");
        phone.WaitForPanel(PanelType::TransactionsPanel);
    }
    void GoBackTo(PanelType panel) {
        phone.PressBack();
        phone.WaitForPanel(panel);
    }
    // Finds the field by the hint it shows, so it works only while the field is empty.
    void TypeInto(const std::string& hint, const std::string& text) {
        phone.Run(0.1);
        phone.TapAt(MiddleOf(ControlReading(hint)));
        phone.Type(text);
    }
    void AskForWithdrawal() {
        phone.Tap("Withdraw");
        // The spaces at the end are deliberate. The withdrawal must accept them, and the stored
        // entries come back without them.
        TypeInto("PayPal ID", "ann-pays ");
        TypeInto("E-mail", "ann@mail.example ");
        phone.Tap("Confirm");
    }
    // Counts the lines sent since Listen that contain the given part, so the numbers add up over a
    // whole test.
    int Events(const char* part) {
        return static_cast<int>(std::ranges::count_if(
            analytics->Sent(), [&](const std::string& event) { return event.find(part) != event.npos; }));
    }
    // Searches only the panel shown last. Parts that are switched off are found too, which lets
    // the tests ask whether one of them is active.
    template <class T>
    static engine::Ref<T> OnTop() {
        return PanelManager::LastShownPanel()->Owner().GetInChildren<T>(true);
    }

    TestPhone phone{TestPhone::Wire::Memory};
    std::shared_ptr<FakeStrellBi> analytics;
    std::vector<std::string> opened;
    std::string sharedText;
    // The pending answer to an opened share sheet. The test calls it to decide when the sheet
    // closes and whether something was shared.
    ShareSheet::Answer answerSheet;
    Subscription links, sheet;
    int bookings = 0;
};

// ---- settings

TEST_F(Account, TheSettingsShowBalancesLeadToTheirLinksAndGoBack) {
    Launch();
    // The player starts with 500 coins, so this amount makes a round 123,456,789 on the screen.
    Book({.virtuals = {{"COINS", 123'456'289}}});
    OpenSettings();
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Your Coins: 123456789", "Your Tickets: 10"}));
    EXPECT_THAT(ShownTexts(), Not(Contains(AnyOf("Add coins", "Submit logs", "Update the app"))));
    ExpectNoScreenFaults("settings");
    OnTop<ScrollView>()->SetVerticalPosition(0);
    for (const char* link : {"Help", "Community", "Guidelines", "Contest rules", "Legal", "Remove account"})
        phone.Tap(link);
    ExpectNoScreenFaults("settings-remove");
    phone.Tap("Remove");
    phone.Run(1);
    // Seven taps give six links, because Remove account only asks and the Remove behind it opens
    // the page.
    EXPECT_THAT(opened, ElementsAre(HasSubstr("support"), HasSubstr("community"), EndsWith("privacy"),
                                    EndsWith("contest-rules"), EndsWith("terms"), EndsWith("remove-account")));
    GoBackTo(PanelType::LaunchpadPanel);
    phone.WaitForButton("Contests");
    ExpectNoScreenFaults("settings-left");

    // Naming the installed version as the optional one makes the update row appear, which was
    // absent before.
    RemoteConfig::OSConfig->OptionalUpdateVersion = DeviceUtils::GetAppVersion();
    OpenSettings();
    OnTop<ScrollView>()->SetVerticalPosition(1);
    phone.Tap("Update the app");
    EXPECT_THAT(opened.back(), HasSubstr("store"));
    EXPECT_EQ(ReaderWriter::GetData<int64_t>("LAST_OPTIONAL_UPDATE_CHECKED_TIME"), TimeUtility::GetServerTime());
}

TEST_F(Account, AVolumeThatWasDraggedToSilenceIsSoAfterARestart) {
    Launch();
    OpenSettings();
    auto panel = OnTop<SettingsPanel>();
    EXPECT_EQ(panel->musicHandleImage->sprite->name, "music");
    Vec2 knob = MiddleOf(panel->musicSlider->handle);
    // Pulls the knob to the left edge of the screen, beyond the end of the slider, which must stop
    // at silence.
    Drag(knob, {0, knob.y});
    EXPECT_EQ(panel->musicHandleImage->sprite->name, "muted");
    // Ends both subscriptions while the app they were made in is still running. They aren't
    // renewed, as the rest of the test needs neither.
    links = {}, sheet = {};
    phone.Restart();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    OpenSettings();
    EXPECT_EQ(AudioManager::Instance()->GetMusicVolume(), 0);
    EXPECT_EQ(OnTop<SettingsPanel>()->musicHandleImage->sprite->name, "muted");
    // Only the music was silenced. The sound has its own value and must keep it.
    EXPECT_EQ(OnTop<SettingsPanel>()->soundHandleImage->sprite->name, "sound");
}

TEST_F(Account, TheTestersToolsTellHowACreditWentAndTakeOnlyKnownEnvironments) {
    Launch();
    OpenSettings();
    auto tools = OnTop<SettingsPanel>()->debugSection;
    // This section isn't shown to ordinary players, so the test switches it on by hand. The short
    // run lets the layout grow before the view is scrolled to its end.
    SetVisible(tools, true);
    phone.Run(0.1);
    OnTop<ScrollView>()->SetVerticalPosition(0);
    phone.Tap("Add coins");
    // An empty amount is passed over without a message. Only the 5 entered next leads to the error
    // text.
    EXPECT_FALSE(phone.Shows("SOME ERROR OCCURED"));
    tools->credits[DebugSection::Virtual].input->SetText("5");
    phone.Tap("Add coins");
    EXPECT_TRUE(phone.Shows("SOME ERROR OCCURED"));
    phone.WaitForButton("Add coins");
    ExpectNoScreenFaults("settings-debug");
    OnTop<ScrollView>()->SetVerticalPosition(0);
    for (const char* text : {"", "0", "7", "abc", "3"}) {
        // A change of environment clears the saved volume. It is still there at the start of each
        // round, so the entry before was turned down, and after the loop it is gone because the 3
        // was taken.
        EXPECT_TRUE(ReaderWriter::HasData("MUSIC_AUDIO_LEVEL"));
        tools->envChangeInput->SetText(text);
        phone.Tap("Set servers");
    }
    EXPECT_FALSE(ReaderWriter::HasData("MUSIC_AUDIO_LEVEL"));
    EXPECT_EQ(ReaderWriter::GetInt("TEMP_ENV"), 3);
}

TEST_F(Account, ASubmittedLogReachesTheBackEnd) {
    auto cloud = FakeCloudPlatform::Use();
    // The log settings have to be there before the launch. Only warnings are let through, which is
    // why the line below is logged as one.
    cloud->settings.fetched["debug_log_enabled"] = "true";
    cloud->settings.fetched["debug_log_types_allowed"] = "warning";
    Launch();
    OpenSettings();
    LogWarning("The racket is missing");
    SetVisible(OnTop<SettingsPanel>()->submitLogsSection, true);
    phone.Run(0.1);
    OnTop<ScrollView>()->SetVerticalPosition(0);
    phone.Tap("Submit logs");
    phone.Run(1);
    std::string file = "logs/" + UserService::GetUserId() + ".txt";
    // Read inside the server's call, where the data folder is that of the back end and not of the
    // phone.
    phone.Server()(
        [&](backend::Backend&) { EXPECT_THAT(Data().ReadText(file), Optional(HasSubstr("racket is missing"))); });
}

TEST_F(Account, ThePlatformsSettingsShowCashAndLeadToTheLedgerAndTheWithdrawal) {
    Launch();
    Book({.deposit = 12'345'678, .bonus = Decimal::Parse("2.50"), .winnings = 25});
    // From here on the settings button is expected to open this other panel. It is told which
    // currency to show as tickets.
    platform::SettingsPanel::Make()->TicketCurrencyType = "TICKETS";
    OpenSettings();
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"2.50", "25", "500", "10"}));
    ExpectNoScreenFaults("settings-platform");
    phone.Tap("Withdraw");
    phone.Tap("Cancel");
    phone.Tap("Invite friends");
    // The invitation is counted when the sheet has answered, not when it opens. The answer false
    // adds the cancelled event.
    EXPECT_EQ(Events("invite_initiated"), 0);
    answerSheet(false, "");
    EXPECT_EQ(Events("invite_initiated"), 1);
    EXPECT_EQ(Events("cancelled"), 1);
    OpenLedger();
    GoBackTo(PanelType::SettingsPanel);
    phone.Tap("Add money");
    phone.WaitForButton("Contests");
}

// ---- invitations

TEST_F(Account, AReferralCodePaysBothPlayersOnce) {
    // The friend must have an account before the code can be used. The app is then ended, and the
    // next launch signs in with the default number on the same phone and back end.
    phone.LaunchSignedIn(OtherNumber);
    std::string friendsName = UserService::GetUserName(), friendsId = UserService::GetUserId();
    phone.Kill({});
    Launch();
    OpenSettings();
    phone.Tap("Add referral code");
    phone.WaitForPanel(PanelType::ReferralPanel);
    ExpectNoScreenFaults("referral");
    // The player's own name is a code that exists but must not be accepted.
    phone.Type(UserService::GetUserName());
    phone.Tap("DONE");
    phone.Run(0.5);
    EXPECT_THAT(ShownTexts(), Contains(EndsWith("Invalid referral code")));
    ExpectNoScreenFaults("referral-wrong");
    EXPECT_TRUE(CanBeReached(ButtonReading("‹")));

    OnTop<InputField>()->SetText(friendsName);
    EXPECT_THAT(ShownTexts(), Not(Contains(EndsWith("Invalid referral code"))));
    // The second request reaches the back end and is carried out, but its answer gets lost on the
    // way. The app has to try again, and the back end must notice that this referral has already
    // been paid.
    phone.Web().On("POST", "updateReferralCode", [this](const WebRequest& request) {
        WebResponse answer = phone.PassOn(request);
        return phone.CountCalls("updateReferralCode") == 2 ? WebResponse{.error = "lost"} : answer;
    });
    phone.Tap("DONE");
    phone.Tap("Retry");
    Vec2 done = phone.WaitForButton("DONE");
    phone.TapWithTwoFingers(done, done);
    phone.WaitForText("Referral GiftBox is Yours !");
    // One request for the player's own name, one whose answer was lost and one after it. The two
    // fingers on the button added none.
    EXPECT_EQ(phone.CountCalls("updateReferralCode"), 3);
    ExpectNoScreenFaults("referral-won");

    GoBackTo(PanelType::SettingsPanel);
    // One reward of 250 coins and 2 tickets on top of the 500 and 10 at the start. A second
    // payment would show as 1000 and 14.
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Your Coins: 750", "Your Tickets: 12"}));
    EXPECT_FALSE(phone.Shows("Add referral code"));
    phone.Server()([&](backend::Backend& backend) {
        EXPECT_EQ(backend.Get<backend::Wallets>().Of(friendsId).Virtual("COINS").Amount, 600);
    });
}

TEST_F(Account, TheReferralRowGoesWhenItsTimeIsOver) {
    // The time is given in milliseconds, so the 20 seconds run below use it up while the settings
    // stay open.
    FakeCloudPlatform::Use()->settings.fetched["referral_reward"] = R"({"allowedTimeToAddReferralCode": 20000})";
    Launch();
    OpenSettings();
    EXPECT_TRUE(phone.Shows("Add referral code"));
    phone.Run(20);
    EXPECT_FALSE(phone.Shows("Add referral code"));
}

TEST_F(Account, WhileTheGameIsOpenAPlainInvitationTakesThePlaceOfCodes) {
    Launch();
    OpenSettings();
    phone.Tap("Invite friends");
    EXPECT_THAT(sharedText, StartsWith(UserService::GetUserName() + " challenges you"));
    EXPECT_EQ(Events("invite_initiated"), 1);
    Vec2 row = phone.WaitForButton("Share access code");
    phone.TapWithTwoFingers(row, row);
    phone.WaitForText("OPEN ACCESS");
    ExpectNoScreenFaults("open-access");
    phone.Tap("Invite a friend");
    // The answer true stands for a finished share, and the pop-up must then close by itself.
    answerSheet(true, "mail");
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("OPEN ACCESS"));

    // An answer that comes when the player has left opens nothing.
    phone.Web().On("GET", "fetchAccessCodeFlag", {.status = 200, .body = "true"});
    // The player leaves while the answer is held back. Once released it would open the pop-up, but
    // the lobby has to stay on top.
    phone.Web().Hold();
    phone.Tap("Share access code");
    GoBackTo(PanelType::LaunchpadPanel);
    phone.Web().Release();
    phone.Run(1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
}

TEST_F(Account, AnAccessCodeIsSharedAlsoAfterAFetchHasFailed) {
    Launch();
    std::string me = UserService::GetUserId();
    phone.Server()([&](backend::Backend& backend) {
        // With the game closed to the public, the player's own id goes on the list of those let
        // in, so that the launch session can go on.
        backend.GetRules().inviteOnly = true;
        backend.GetRules().whitelisted = {me};
    });
    phone.Web().On("GET", "fetchAccessCodes?", [this](const WebRequest& request) {
        // Only the first fetch fails. The panel then shows 0/0, and opening it again sends a
        // second fetch that gets the real codes.
        return phone.CountCalls("fetchAccessCodes?") == 1 ? WebResponse{.status = 500} : phone.PassOn(request);
    });
    OpenSettings();
    phone.Tap("Share access code");
    phone.WaitForText("0/0");
    ExpectNoScreenFaults("access-codes-none");
    phone.Tap("FIND MORE CODES ON DISCORD");
    EXPECT_THAT(opened, ElementsAre(HasSubstr("community")));

    GoBackTo(PanelType::SettingsPanel);
    phone.Tap("Share access code");
    phone.WaitForText("3/3");
    ExpectNoScreenFaults("access-codes");
    phone.Tap("SHARE");
    EXPECT_THAT(sharedText, ContainsRegex("^Your access code is [0-9]{6}"));
    EXPECT_TRUE(phone.Shows("Find more codes in the community"));
}

// ---- cash

TEST_F(Account, AddingMoneyOffersTheStarterPackUntilItsTimeIsOver) {
    FakeCloudPlatform::Use()->settings.fetched["nudge_time_factor"] = "3600";
    Launch();
    phone.Tap("Cash");
    phone.Tap("Add money");
    phone.WaitForText("Starter offer");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"+100%\nBonus Cash", "+15\nBonus Cash", "Small change"}));
    EXPECT_FALSE(phone.Shows("Purse"));
    phone.Tap("Pocket");
    EXPECT_EQ(Events("amount_selected"), 1);
    // A limit of 0 ends the offer at once. The booking after it changes the balance, and with the
    // offer over the Purse has to be on sale again.
    wallet_and_xp::ProductCashUseCase::Instance()->offerTimeLimit = 0;
    Book({.deposit = 12'345'678});
    EXPECT_EQ(OnTop<WalletPanel>()->balanceText->text, "12,345,678.00");
    EXPECT_TRUE(phone.Shows("Purse"));
    ExpectNoScreenFaults("add-money");
    GoBackTo(PanelType::LaunchpadPanel);
    phone.WaitForButton("Get bonus");
}

TEST_F(Account, TheLedgerGrowsByPagesAndShowsNoLineTwice) {
    Launch();
    phone.Tap("Cash");
    OpenLedger();
    phone.WaitForText("No transactions yet");
    ExpectNoScreenFaults("ledger-empty");
    phone.Tap("Add money");
    phone.WaitForButton("Get bonus");
    // The way to the lobby must close the ledger and the wallet instead of covering them.
    EXPECT_THAT(PanelManager::GetStack(), ElementsAre("LaunchpadPanel"));

    // These 21 lines and the four below make 25, enough for two full pages of ten and a third that
    // is partly filled.
    for (int amount = 1; amount <= 21; ++amount) Book({.winnings = amount});
    Book({.deposit = 12'345'678}, "NFT sale");
    Book({.deposit = Decimal::Parse("-999.99")}, "Gear Marketplace");
    Book({.bonus = 5}, "Challenge Reward IAP");
    Book({.deposit = -2}, "Entry fee for the Grand Midsummer Invitational of the Northern Clubs");
    OpenLedger();
    phone.WaitForText("Quest Reward");
    // The ledger shows its own wording for known descriptions. NFT sale becomes Champ sold on
    // Marketplace, and the purchase of -999.99 is shown without its sign.
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Champ sold on Marketplace", "Gear bought from Marketplace", "999.99"}));
    auto ledger = OnTop<LedgerList>();
    EXPECT_EQ(ledger->Count(), 10);
    ExpectNoScreenFaults("ledger");

    // A new line at the top moves the older ones down after the first page was loaded. The second
    // page then begins with the last line of the first, which has to be skipped: 10 + 9 + 6 = 25.
    // The new line itself isn't among them.
    Book({.winnings = 100});
    for (int turn = 0; turn < 5; ++turn) {
        ledger->scrollRect->SetVerticalPosition(0);
        phone.Run(0.3);
    }
    EXPECT_EQ(ledger->Count(), 25);
    EXPECT_LT(ledger->Owner().GetAllInChildren<TransactionItemRow>().size(), 15u) << "only those in sight";
    EXPECT_EQ(phone.CountCalls("pn=3"), 1);
    // The third page had only 6 lines, so the list knows that it is at the end and asks for no
    // fourth.
    EXPECT_EQ(phone.CountCalls("pn=4"), 0);
}

TEST_F(Account, APageOfAnEarlierVisitIsDroppedAndAFailureIsTold) {
    Launch();
    phone.Tap("Cash");
    // The counter lives in the handler and keeps its value between calls. The first visit gets a
    // line, the second one an error.
    phone.Web().On("GET", "walletLedger", [calls = 0](const WebRequest&) mutable {
        return ++calls == 1 ? WebResponse{.status = 200, .body = R"([{"description": "Late"}])"}
                            : WebResponse{.status = 500};
    });
    // Both visits have their requests open when the answers are released. The first answer belongs
    // to a visit that is over and must not fill the new list.
    phone.Web().Hold();
    OpenLedger();
    GoBackTo(PanelType::LaunchpadPanel);
    OpenLedger();
    phone.Web().Release();
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("Late"));
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("couldn't be loaded")));
    ExpectNoScreenFaults("ledger-failed");
}

TEST_F(Account, AWithdrawalNeedsAValidAddressAndAPayPalIdWhicheverIsFilledInLast) {
    Launch();
    Book({.winnings = 30});
    phone.Tap("Cash");
    phone.Tap("Withdraw");
    phone.WaitForButton("Cancel");
    WithdrawPopup& popup = *FindAll<WithdrawPopup>().at(0);
    // Either a plain name or a full address is accepted as the PayPal ID. ann@pays is neither,
    // since it has a sign but only one label behind it.
    for (auto [id, address, isFine] : {std::tuple("ann-pays", "ann@mail.example", true),
                                       {"Ann@Mail.example", "Ann.Lee@Mail.example", true},
                                       {"ann-pays", "ann", false},
                                       {"ann@pays", "ann@mail.example", false},
                                       {"ann pays", "ann@mail.example", false}})
        for (bool isIdLast : {false, true}) {
            // Both fields are emptied first, so that nothing left from the round before can enable
            // the button.
            popup.payPalIDinputField->SetText(""), popup.emailIDinputField->SetText("");
            if (!isIdLast) popup.payPalIDinputField->SetText(id);
            popup.emailIDinputField->SetText(address);
            // Each pair is entered in both orders, because the button has to be judged anew after
            // a change in either field.
            if (isIdLast) popup.payPalIDinputField->SetText(id);
            EXPECT_EQ(popup.withdrawButton->interactable, isFine) << id << " " << address << " " << isIdLast;
        }
}

TEST_F(Account, AWithdrawalIsBookedOnceAlsoWhenItsAnswerIsLostAndThenWaitsADay) {
    Launch();
    phone.Tap("Cash");
    phone.Tap("Withdraw");
    ExpectNoScreenFaults("withdraw-too-little");
    phone.Tap("Ok");
    Book({.deposit = 5, .winnings = Decimal::Parse("1234567.50")});
    phone.Tap("Withdraw");
    // Only winnings can be withdrawn. The deposit of 5 isn't part of the amount, and it is what
    // remains at the end.
    EXPECT_TRUE(phone.Shows("Withdraw amount: 1234567.50"));
    EXPECT_FALSE(ButtonReading("Confirm")->interactable);
    ExpectNoScreenFaults("withdraw");
    phone.PressBack();

    phone.Web().On("POST", "sendWithdrawEmail", [this](const WebRequest& request) {
        // The back end books the first request, but the app is told that it failed. The second
        // Confirm must then succeed without booking the amount again.
        WebResponse answer = phone.PassOn(request);
        return phone.CountCalls("sendWithdrawEmail") == 1 ? WebResponse{.status = 502} : answer;
    });
    phone.Web().Hold();
    AskForWithdrawal();
    // Closing the pop-up doesn't end the request. When opened again it has to show the waiting
    // state instead of an empty form.
    phone.PressBack();
    phone.Tap("Withdraw");
    EXPECT_TRUE(phone.Shows("Sending your request"));
    ExpectNoScreenFaults("withdraw-waiting");
    phone.Web().Release();
    phone.WaitForButton("Confirm");
    // The payment details are kept only after a success, so the failed attempt must have stored
    // nothing.
    EXPECT_FALSE(ReaderWriter::HasData(WithdrawPopup::PAYPAL_ID_KEY));
    ExpectNoScreenFaults("withdraw-failed");
    phone.Tap("Confirm");
    phone.WaitForText("WITHDRAWAL REQUEST RECEIVED");
    ExpectNoScreenFaults("withdraw-received");
    phone.Tap("Okay");
    // The winnings are gone and the deposit is still there, so the two requests took the amount
    // once.
    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->RealBalance(), 5);
    EXPECT_EQ(Events("edit_payment_info"), 1);

    // With new winnings there is enough to withdraw. The refusal can only come from the pause.
    Book({.winnings = 30});
    phone.Tap("Withdraw");
    EXPECT_TRUE(phone.Shows("DAILY WITHDRAWAL LIMIT REACHED"));
    ExpectNoScreenFaults("withdraw-tomorrow");
    phone.Tap("Okay");
    int64_t last = ReaderWriter::GetData<int64_t>(WithdrawPopup::LAST_WITHDRAWAL_KEY);
    // Puts the last withdrawal back by the whole pause, so the phone considers the day over and
    // shows the form again.
    ReaderWriter::SaveData(WithdrawPopup::LAST_WITHDRAWAL_KEY, last - WithdrawPopup::PauseInMilliseconds);
    phone.Tap("Withdraw");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"ann-pays", "ann@mail.example"}));
    phone.Tap("Confirm");
    // The time was changed on the phone alone. The back end still knows of the withdrawal and
    // refuses the request.
    phone.WaitForText("DAILY WITHDRAWAL LIMIT REACHED");
}

// ---- the token wallet

TEST_F(Account, TheTokenWalletOpensOnItsHistoryAndCopiesItsAddress) {
    LaunchAgain();
    OpenTokenWallet();
    phone.WaitForText("No QEL Token transactions yet");
    ExpectNoScreenFaults("token-empty");
    phone.Tap("Copy");
    std::string copied = Clipboard::GetText();
    EXPECT_THAT(copied, StartsWith("0x"));
    EXPECT_TRUE(phone.Shows(copied));
    phone.WaitForButton("Copy");

    phone.TapAt(MiddleOf(ControlReading("Collectibles")));
    phone.WaitForText("Korva");
    EXPECT_FALSE(phone.Shows("No QEL Token transactions yet"));
    ExpectNoScreenFaults("token-collectibles");
    GoBackTo(PanelType::LaunchpadPanel);
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Playground);

    Book({.deposit = 12'345'678, .bonus = 10, .winnings = 15}, "Opening balance");
    OpenTokenWallet();
    phone.WaitForText("Opening balance");
    // Collectibles was the tab chosen on the last visit, yet the wallet has to open on its history
    // again.
    EXPECT_FALSE(OnTop<QELCollectibles>()->ActiveAndEnabled());
    ExpectNoScreenFaults("token-history");
}

TEST_F(Account, SecretChampsComeFirstAndTurnWhenTheyAreRevealed) {
    LaunchAgain();
    auto collection = character::CharacterModelInfo::Instance();
    auto copy = [&](const char* id) {
        auto champ = std::make_shared<character::CharacterModelInfoData>(*collection->Revealed().back());
        // The display data is held by pointer and would be shared with the original. Without a
        // copy of its own, the new id would also be given to the champ it was taken from.
        champ->nft = std::make_shared<character::CharacterDisplayConfig>(*champ->nft);
        champ->nft->nftId = id;
        return champ;
    };
    // Added out of order on purpose: one is revealed in 25 hours, one has no time at all and one
    // is due in 8 seconds.
    for (auto [id, seconds] : {std::pair("300", std::optional(90'000)), {"none", std::nullopt}, {"100", 8}}) {
        auto champ = copy(id);
        champ->nft->traits = FromJson<decltype(champ->nft->traits)>(R"([{"name": "Style", "value": "Secret..."}])");
        if (seconds) champ->nft->RevealTimestamp = static_cast<int>(TimeUtility::GetServerTime()) + *seconds;
        collection->UnRevealedCharacterModelInfos.push_back(champ);
    }
    OpenTokenWallet();
    phone.TapAt(MiddleOf(ControlReading("Collectibles")));
    ListView& list = *OnTop<QELCollectibles>()->list;
    auto card = [&](int index) {
        // The list builds cards only for what is in sight, so it has to be moved before a card can
        // be asked for.
        list.MoveTo(index);
        return list.ShownItem(index)->Get<inventory::CharacterItem>();
    };
    std::vector<std::string> ids;
    for (int index = 0; index < list.Count(); ++index) ids.push_back(card(index)->GetId());
    // The champ without a time comes first, then the others by the time of their reveal, and the
    // revealed ones follow.
    EXPECT_THAT(ids, ElementsAre("none", "100", "300", "1", testing::_));
    list.MoveTo(0);
    ExpectNoScreenFaults("token-secret");
    size_t fetches = phone.CountCalls("/fetchUserCharacters");
    // By now the 8 seconds of champ 100 have run down. That must lead to exactly one new fetch and
    // not to one per frame.
    phone.WaitForText("Revealing soon");
    phone.Run(0.5);
    EXPECT_EQ(phone.CountCalls("/fetchUserCharacters"), fetches + 1);

    // Puts a revealed champ with the same id into the collection and tells the listeners, as if
    // the fetch had brought it. Its card must turn in place at index 1 while the one behind it
    // stays secret.
    collection->revealedCharacterModelInfos->push_back(copy("100"));
    collection->OnNewCharacterRevealed();
    EXPECT_TRUE(card(1)->isRevealed);
    EXPECT_TRUE(card(1)->m_gen->ActiveAndEnabled());
    Color revealed = card(1)->m_idPanel->color;
    EXPECT_NE(revealed, card(2)->m_idPanel->color);
    EXPECT_FALSE(card(2)->isRevealed);

    for (int more = 0; more < 50; ++more) collection->revealedCharacterModelInfos->push_back(copy("400"));
    OnTop<QELCollectibles>()->Init();
    phone.Run(0.1);
    EXPECT_LT(list.Owner().GetAllInChildren<inventory::CharacterItem>().size(), 10u) << "only those in sight";
}

TEST_F(Account, TheTokenWalletShowsTheChampsThatOneHasNow) {
    LaunchAgain();
    // A reference to the collection's own list, so that the changes below are seen by the wallet.
    auto& champs = *character::CharacterModelInfo::Instance()->revealedCharacterModelInfos;
    // Opens the wallet and leaves it on each call, because the number of champs has to be right at
    // every opening.
    auto shown = [&] {
        OpenTokenWallet();
        phone.TapAt(MiddleOf(ControlReading("Collectibles")));
        phone.Run(0.5);
        int count = OnTop<QELCollectibles>()->list->Count();
        GoBackTo(PanelType::LaunchpadPanel);
        return count;
    };
    int before = shown();
    champs.push_back(champs.back());
    EXPECT_EQ(shown(), before + 1) << "one was bought";
    // One more than at the start, less two, gives one fewer.
    champs.resize(champs.size() - 2);
    EXPECT_EQ(shown(), before - 1) << "and two sold";
}

TEST_F(Account, TheScreensWorkAfterAMatchAndCanBeLeftWithoutANetwork) {
    ShortenMatches(phone);
    LaunchAgain();
    OpenSettings();
    GoBackTo(PanelType::LaunchpadPanel);
    phone.Tap("Cash");
    OpenLedger();
    phone.Tap("Add money");
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    PlayBadly();
    WaitForResult(phone);
    LeaveResult(phone);

    OpenSettings();
    GoBackTo(PanelType::LaunchpadPanel);
    phone.Web().On("GET", "walletLedger", {.error = "No network"});
    OpenTokenWallet();
    phone.WaitForText("Your transactions couldn't be loaded. Please try again later.");
    // The waiting sign must go after a failure too, not only when lines have arrived.
    EXPECT_FALSE(OnTop<HourGlass>()->ActiveAndEnabled());
    GoBackTo(PanelType::LaunchpadPanel);
    OpenSettings();
    Device::Current->reachability = Reachability::NotReachable;
    phone.Tap("Share access code");
    phone.Tap("Retry");
    // Without a network the request isn't even tried, neither by the first tap nor by the retry.
    // The panel must still let the player out.
    EXPECT_EQ(phone.CountCalls("fetchAccessCodeFlag"), 0);
    phone.Tap("‹");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

// ---- the next player

class NextPlayer : public Account {
protected:
    // Leaves something in each place that is looked at later: coins and winnings, stored payment
    // details, the time of a withdrawal, a finished first match and lines in the ledger. It serves
    // a guest as well as a user with a number.
    void LeaveTraces() {
        Book({.winnings = 77, .virtuals = {{"COINS", 4000}}}, "Former prize");
        Utility::SetFueMatchCompleted();
        phone.Tap("Cash");
        AskForWithdrawal();
        phone.Tap("Okay");
        OpenLedger();
        phone.WaitForText("Former prize");
        GoBackTo(PanelType::LaunchpadPanel);
        OpenSettings();
        ExpectNoScreenFaults(UserService::IsGuestUser() ? "settings-guest" : "settings-user");
        GoBackTo(PanelType::LaunchpadPanel);
    }
    // The coins must be at their starting 500 and the ledger empty. With 30 in new winnings the
    // withdrawal form has to open at once, so no pause was taken over, and the visible hints show
    // that both fields are blank.
    void ExpectNoTraces() {
        OpenSettings();
        EXPECT_TRUE(phone.Shows("Your Coins: 500"));
        GoBackTo(PanelType::LaunchpadPanel);
        phone.Tap("Cash");
        OpenLedger();
        phone.WaitForText("No transactions yet");
        GoBackTo(PanelType::LaunchpadPanel);
        Book({.winnings = 30});
        phone.Tap("Withdraw");
        EXPECT_THAT(ShownTexts(), IsSupersetOf({"Withdraw amount: 30", "PayPal ID", "E-mail"}));
    }
};

TEST_F(NextPlayer, FindsNothingOfOneWhoWasLoggedOut) {
    LaunchAsRegular(phone);
    LeaveTraces();
    UserService::LogOutUser();
    phone.Tap("Exit");
    phone.Close();
    // The same phone and folder, but another number, so anything still stored by the first player
    // would now come up.
    LaunchAsRegular(phone, OtherNumber);
    ExpectNoTraces();
}

TEST_F(NextPlayer, FindsNothingOfTheGuestWhoSwitchedToHim) {
    // The account is made first and the app ended, so that the guest later signs in to a player
    // who already exists. The name is kept to recognise that player after the switch.
    phone.LaunchSignedIn();
    std::string name = UserService::GetUserName();
    phone.Kill({});
    LaunchAsGuest(phone);
    LeaveTraces();
    onboarding::OnBoardingController::Instance()->ContinueWithSMS("profile", "login");
    phone.EnterNumberAndCode();
    phone.Tap("Okay");
    // The name on the screen tells that the switch is complete. Checking earlier could still meet
    // the guest's data.
    phone.WaitForText(name);
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    ExpectNoTraces();
}

}
