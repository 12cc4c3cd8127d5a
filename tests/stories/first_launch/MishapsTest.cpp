/*
 * Drives the game on a simulated phone against its own server and spoils something between launch
 * and lobby: doubled taps, the back key, expired codes, a killed app, unreadable records, broken
 * answers, bans, short tokens. A test builds a TestPhone, prepares the fault, acts through the
 * buttons on the screen and waits for a text, panel or scene that proves where the player has
 * ended up. Faults in the server's rules or the faked answers are set up before the launch that is
 * to meet them. Where chance is involved, the round number is the seed, so a failing round makes
 * the same choices again.
 */
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/text/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/authentication/UserService.h"
#include "game/backend/users/Sessions.h"
#include "game/backend/wallet/Progress.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/match/scene/MatchScene.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/splash/StartScene.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "tests/support/Mutate.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using authentication::UserService;
using backend::Backend;
using ui::PanelType;

namespace {

constexpr const char* Welcome = "Continue with phone number";
/// A button that every page of it has.
constexpr const char* Lobby = "Contests";
// Lives so briefly that a launch with stored tokens calls for a renewal, which the tests that
// spoil or refuse /newAccessAndRefreshToken depend on.
const backend::Rules RenewsAtEachLaunch{.accessTokenSeconds = 200};

// Asks whether the control can be reached, not just whether its text is somewhere on the screen,
// so the helpers below choose only among buttons that a player could press now.
bool Offers(const char* button) { return CanBeReached(ControlReading(button)); }

// Returns once the match scene is the active one, which says nothing yet about a rally being
// played.
void StartAMatch(TestPhone& phone) {
    TapEvent(phone, "Friendly Rally");
    phone.WaitFor("the court", [] { return Scenes::Active().name == match::MatchScene::name; });
}

/// From wherever he is, with the buttons that the screen offers. Useless tokens show only at their next renewal.
void FindTheWayIn(TestPhone& phone) {
    // Looks once a second and takes one way forward per look. The order decides: a screen with
    // both Exit and Retry leads to a restart, and the back key is pressed only when no known
    // button is there. The number of tries is bounded, so that a player who is locked out ends at
    // the wait below, which then reports the missing lobby.
    for (int tries = 0; tries < 60; ++tries) {
        phone.Run(1);
        if (Offers(Lobby)) return;
        if (Offers("Exit"))
            phone.Restart();
        else if (Offers("Retry"))
            phone.Tap("Retry");
        else if (Offers(Welcome))
            phone.SignIn();
        else
            phone.PressBack();
    }
    phone.WaitForButton(Lobby);
}

// The setting has to be in place before the launch that reads it. A failed ASSERT_TRUE leaves only
// this helper, not the test that called it, so a caller still runs on with the failure recorded.
void LaunchAsGuest(TestPhone& phone) {
    core::FakeCloudPlatform::Use()->settings.fetched["fue_experience"] =
        R"({"fue_experience": [{"guest_login_at_start": true,
        "existing_account_title": "Welcome back", "existing_account_cta": "Switch"}]})";
    phone.Launch();
    phone.WaitForButton(Lobby);
    ASSERT_TRUE(UserService::IsGuestUser());
}

// Goes straight to the controller instead of through a screen, and from there on enters the number
// and the code like any player.
void SignInAsGuest(TestPhone& phone) {
    onboarding::OnBoardingController::Instance()->ContinueWithSMS("profile", "login");
    phone.EnterNumberAndCode();
}

TEST(Mishaps, TwoFingersOnAButtonPressItOnce) {
    TestPhone phone;
    // Both fingers land on the very same spot, so a button that answers to each finger would act
    // twice.
    auto press = [&](const char* button) {
        Vec2 place = phone.WaitForButton(button);
        phone.TapWithTwoFingers(place, place);
    };
    phone.Launch();
    press(Welcome);
    phone.Type(TestPhone::Number);
    press("Continue");
    press("Resend");
    phone.WaitForText("Code resent");
    // One message for Continue and one for Resend. A press that counted twice would have made it
    // three or more.
    EXPECT_EQ(phone.Server().sms.size(), 2);
    phone.Type(phone.Server().sms.back().code);
    press(Lobby);
    press("Friendly Rally");
    phone.WaitFor("the court", [] { return Scenes::Active().name == match::MatchScene::name; });
    // Gives a late effect of the second finger time to show after the court has appeared.
    phone.Run(5);
}

TEST(Mishaps, TheBackKeyLeavesNeitherSplashNorWelcomeNorLobbyEmpty) {
    TestPhone phone;
    auto pressUntil = [&](const char* button) {
        // The comma presses the back key at each check and then answers with Offers alone, so the
        // key is already being pressed while the screen before the button is up. One more press
        // follows on the screen itself, and a second later its button must still be there.
        phone.WaitFor(button, [&] { return phone.PressBack(), Offers(button); }, 2);
        phone.PressBack();
        phone.Run(1);
        EXPECT_TRUE(Offers(button));
    };
    phone.Launch();
    pressUntil(Welcome);
    phone.SignIn();
    pressUntil(Lobby);
    EXPECT_FALSE(phone.App().Quitting());
}

/// Two fingers on any controls, the back key and any digits, while the server is slow and the network comes and goes.
TEST(Mishaps, AnImpatientPlayerOnABadNetworkBreaksNothing) {
    for (size_t round = 0; round < Rounds(8); ++round) {
        SCOPED_TRACE(round);
        // A generator of its own for each round: round 3 makes the same choices whether or not the
        // rounds before it have run.
        std::mt19937 luck(round);
        TestPhone phone;
        // Buttons that can't be reached are dropped first. The check for an empty list must come
        // before the modulo, which has no result for a size of zero; the corner of the screen is
        // tapped instead.
        auto anyButton = [&] {
            auto buttons = FindAll<Button>();
            std::erase_if(buttons, [](const auto& button) { return !CanBeReached(button); });
            return buttons.empty() ? Vec2(0) : MiddleOf(buttons[luck() % buttons.size()]);
        };
        // Digits go only into a selected input field; with anything else selected they are
        // dropped, as on a phone without a keyboard open.
        auto type = [&](const std::string& digits) {
            if (auto field = Control::Selected().As<InputField>()) field->Type(digits);
        };
        // One deed is drawn per step. Two of them try to make headway, by typing the number or the
        // last code sent, so that some rounds get beyond the welcome; the others disturb.
        const std::function<void()> deeds[] = {
            [&] { phone.TapAt(anyButton()); },
            [&] { phone.TapWithTwoFingers(anyButton(), anyButton()); },
            [&] { Offers("Continue") ? phone.TapAt(MiddleOf(ButtonReading("Continue"))) : type(TestPhone::Number); },
            [&] { type(phone.Server().sms.empty() ? TestPhone::Number : phone.Server().sms.back().code); },
            [&] { luck() % 2 ? phone.PressBack() : phone.Run(0.3); },
            [&] { luck() % 2 ? phone.Web().Hold() : phone.Web().Release(); },
            [&] { phone.SetOffline(luck() % 4 == 0); }};
        phone.Launch();
        phone.Tap(Welcome);
        for (int i = 0; i < 80 && !phone.Shows(Lobby); ++i) deeds[luck() % std::size(deeds)]();
        // The network comes back and held answers are let go before the way in is sought.
        // Otherwise a failure could be the fault of the network and not of the state the game was
        // left in.
        phone.SetOffline(false);
        phone.Web().Release();
        FindTheWayIn(phone);
    }
}

TEST(Mishaps, ACodeAfterTenMinutesIsRefusedAndANewOneWorks) {
    TestPhone phone;
    phone.Launch();
    phone.Tap(Welcome);
    phone.Type(TestPhone::Number);
    phone.Tap("Continue");
    phone.WaitForPanel(PanelType::OTPPanel);
    // App and server have clocks of their own, and both must move. 601 seconds is one more than
    // the ten minutes of the test's name.
    phone.App().Step(601), phone.Server().Step(601);
    phone.Type(phone.Server().sms.back().code);
    phone.WaitForText("Incorrect code");
    phone.Tap("Resend");
    phone.WaitForText("Code resent");
    // The same expression as before now gives another code, because the resent message has become
    // the last one.
    phone.Type(phone.Server().sms.back().code);
    phone.WaitForButton(Lobby);
}

TEST(Mishaps, AnAppThatIsKilledDuringTheSignInStartsClean) {
    TestPhone phone;
    std::vector<TestPhone::Files> moments;
    // Keeps a copy of the phone's files whenever they differ from the copy before, so the list
    // holds the successive states on disk and not one entry per frame.
    auto remember = [&] {
        TestPhone::Files files = phone.ReadFiles();
        if (moments.empty() || files != moments.back()) moments.push_back(files);
    };
    phone.App().EachFrame(Phase::Input, remember);
    // Takes a further look while the answer is being handled, between two looks of the frame hook,
    // where files may be half written.
    Subscription halfWayThroughTheAnswer =
        wallet_and_xp::UserWalletUseCase::OnWalletAndXpReceived->Add([&](const auto&...) { remember(); });
    phone.LaunchSignedIn();
    halfWayThroughTheAnswer = {};
    // With too few moments the loop below would prove next to nothing.
    ASSERT_GT(moments.size(), 4);

    // Goes over a copy, since a push_back by remember during a relaunch could move the elements
    // that the loop is standing on.
    for (const TestPhone::Files& files : std::vector(moments)) {
        phone.Kill(files);
        phone.Launch();
        // Both are good ends: which one comes depends on whether the files of that moment already
        // hold a finished sign-in.
        phone.WaitFor("the welcome or the lobby", [] { return Offers(Welcome) || Offers(Lobby); });
        if (Offers(Welcome)) phone.SignIn();
        phone.WaitForButton(Lobby);
    }
}

TEST(Mishaps, ARecordOfThePhoneThatCannotBeReadDoesNotKeepThePlayerOut) {
    TestPhone phone;
    phone.LaunchSignedIn();
    // Losing either of these must cost nothing: the player is still signed in and comes straight
    // to the lobby.
    for (std::string_view record : {"IsWhitelistedUser", "ZANDOR_DEVICE_INFO"}) {
        SCOPED_TRACE(record);
        core::ReaderWriter::SaveData(record, "{}");
        phone.Restart();
        phone.WaitForButton(Lobby);
    }
    core::ReaderWriter::SaveData("show_mission_map_tappy_finger", "{}");
    phone.Tap("Story");
    phone.WaitForText("Stage 1");
    // Comes last because it does cost the sign-in. The player lands on the welcome, from where he
    // can sign in again.
    core::ReaderWriter::SaveData(authentication::UserService::USER_JSON_KEY(), "{}");
    phone.Restart();
    phone.WaitForButton(Welcome);
}

TEST(Mishaps, NoBrokenAnswerOfTheSignInLocksThePlayerOut) {
    constexpr std::array calls{"/devices", "/sendSignUpOtpOnPhone", "/users", "/newAccessAndRefreshToken"};
    TestPhone phone(TestPhone::Wire::Direct, RenewsAtEachLaunch);
    phone.Expect("");
    // The remainder picks the call: rounds 1 and 5 both spoil /sendSignUpOtpOnPhone, but with
    // different seeds and so with different damage.
    for (size_t round = 0; round < Rounds(2 * calls.size()); ++round) {
        const char* call = calls[round % calls.size()];
        SCOPED_TRACE(fmt::format("round {}: {}", round, call));
        bool isBroken = false;
        // Without files the first launch is that of a new player who signs up, and the second that
        // of one who returns. Between them they make all four calls.
        phone.Kill({});
        for (int launch = 0; launch < 2; ++launch) {
            phone.Web().On("POST", call, [&, luck = std::mt19937(round)](const WebRequest& request) mutable {
                WebResponse answer = phone.PassOn(request);
                // The question mark keeps longer paths that merely begin like the call from
                // counting. The exchange gives back the old value, so only the first matching
                // answer of a round is spoiled, and a retry gets a sound one.
                if (Contains(request.url, call + std::string("?")) && !std::exchange(isBroken, true))
                    answer.body = Mutated(answer.body, luck);
                return answer;
            });
            phone.Launch();
            FindTheWayIn(phone);
            phone.Close();
        }
        // Fails the round if the call was never made, which would otherwise pass without having
        // tested anything.
        EXPECT_TRUE(isBroken);
    }
}

TEST(Mishaps, NothingRunsOnBehindAPopupThatEndsTheApp) {
    struct {
        const char* call;
        int status;
        bool isReturning;
        const char* title;
    } cases[] = {
        {"/devices", 500, false, "Oops..."},           {"/devices", 403, false, "Device Banned"},
        {"userABVariantDetail", 500, true, "Oops..."}, {"fetchUserCharacters", 500, true, "Oops..."},
        {"/walletSummary", 500, true, "Oops..."},      {"/newAccessAndRefreshToken", 401, true, "Sign-in Required"}};
    for (auto [call, status, isReturning, title] : cases) {
        SCOPED_TRACE(call);
        TestPhone phone(TestPhone::Wire::Direct, RenewsAtEachLaunch);
        phone.Expect("");
        // Signs in before the fault is set up below, so that the failure meets the returning
        // launch and not this preparation.
        if (isReturning) phone.LaunchSignedIn(), phone.Close();
        gameContent::StaticDataUseCase::ClearAllCachedData(false);
        phone.Web().On("", call, {.status = status});
        phone.Launch();
        phone.WaitForText(title);
        // Ten seconds in which a launch that carried on behind the popup would replace it or
        // change the scene.
        phone.Run(10);
        EXPECT_TRUE(phone.Shows(title));
        EXPECT_EQ(Scenes::Active().index, splash::StartScene::Index);
        phone.Tap("Exit");
        EXPECT_TRUE(phone.App().Quitting());
    }
}

TEST(Mishaps, ABannedPlayerGetsInNeitherWithHisTokensNorWithANewCode) {
    TestPhone phone;
    phone.Expect("");
    phone.LaunchSignedIn();
    // The id is read in the capture, on the side of the app, before the server's part runs.
    phone.Server()([id = UserService::GetUserId()](Backend& backend) { backend.GetRules().bannedUsers = {id}; });
    auto readsWhy = [&] { phone.WaitForText(ui::CommonPopUps::instance->commonConfigs->accountBanned.title); };
    phone.Restart();
    readsWhy();
    phone.Run(10);
    EXPECT_EQ(Scenes::Active().index, splash::StartScene::Index);

    // Takes his tokens away with the files, so this time the refusal has to come at the sign-in
    // with a new code.
    phone.Kill({});
    phone.Launch();
    phone.SignIn();
    readsWhy();
    EXPECT_FALSE(UserService::IsRegisteredUser());
}

TEST(Mishaps, TokensOfAFewMinutesAreRenewedInTimeAndNeverInALoop) {
    for (int seconds : {120, 400}) {
        SCOPED_TRACE(seconds);
        TestPhone phone(TestPhone::Wire::Direct, {.accessTokenSeconds = seconds});
        phone.LaunchSignedIn();
        for (int passed = 0; passed < 900; ++passed) {
            // Both clocks go second by second, and after each one the server must still accept the
            // token that the app holds. A renewal that came one second late would be caught.
            phone.App().Step(1), phone.Server().Step(1);
            std::string token = UserService::GetRenewedJwtDto()->jwtToken;
            ASSERT_TRUE(phone.Server()([&](Backend& backend) {
                return backend.Get<backend::Sessions>().Find(token, backend::TokenUse::Calls);
            })) << passed;
        }
        // Allows one renewal in thirty seconds and one to spare, 31 in all, far below what a loop
        // would make.
        EXPECT_LE(phone.CountCalls("/newAccessAndRefreshToken"), 900 / 30 + 1);
    }
}

TEST(Mishaps, AGuestWithANewNumberKeepsHisAccountAndPlaysAtOnce) {
    TestPhone phone;
    LaunchAsGuest(phone);
    std::string id = UserService::GetUserId();
    SignInAsGuest(phone);
    StartAMatch(phone);
    // The same id as before: the number has been added to the guest's account, not exchanged for a
    // new one.
    EXPECT_EQ(UserService::GetUserId(), id);
    EXPECT_FALSE(UserService::IsGuestUser());
}

TEST(Mishaps, AGuestWhoseNumberHasProgressGoesOnOrTurnsBackAndPlaysAtOnce) {
    for (bool goesOn : {true, false}) {
        SCOPED_TRACE(goesOn);
        TestPhone phone;
        phone.LaunchSignedIn();
        std::string account = UserService::GetUserId();
        // Ten points make the account one with progress, which is what brings up the question
        // further down.
        phone.Server()([&](Backend& backend) { backend.Get<backend::Progress>().Of(account).xp.points = 10; });
        // The phone forgets the account while the server keeps it, so the next launch can begin as
        // a guest.
        phone.Kill({});
        LaunchAsGuest(phone);
        std::string guest = UserService::GetUserId();
        SignInAsGuest(phone);
        phone.WaitForText("Welcome back");
        phone.Tap(goesOn ? "Switch" : "×");
        phone.WaitForButton(Lobby);
        // The name on the screen and the selected champ must belong to the user who is now signed
        // in, so that nothing is left of the other one after a switch.
        EXPECT_TRUE(phone.Shows(UserService::GetUserName()));
        EXPECT_EQ((*character::CharacterDataHandler::SelectedCharacter)->userId, UserService::GetUserId());
        StartAMatch(phone);
        EXPECT_EQ(UserService::GetUserId(), goesOn ? account : guest);
    }
}

}
