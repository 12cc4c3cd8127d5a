/*
 * Leads a simulated phone through the sign-in screens, from the welcome over number and code to
 * the lobby, with Apple and guest sign-in beside them. The tests type, tap and let time pass,
 * while the simulated web and server hold, refuse or pass on the requests. They judge the outcome
 * by the panel on top, the shown texts, the requests sent and the analytics events. A replaced
 * answer or device setting has to be in place before the step that uses it.
 */
#include "engine/crypto/Hash.h"
#include "game/authentication/UserRegistrationRequest.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/Clipboard.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/platform/FakeAppleSignIn.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/onboarding/ui/LoginSelectionPanel.h"
#include "game/onboarding/ui/NumberInputPanel.h"
#include "game/onboarding/ui/OTPPanel.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/onboarding/OnBoardingTest.h"

namespace onboarding {
namespace {

using authentication::UserService;
using core::ReaderWriter;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

constexpr const char* SignInCall = "/user-management/users?";

class LogInScreens : public OnBoardingTest {
protected:
    // Looks at the panel shown last, so call it only once the screen in question has opened.
    template <class T>
    static Ref<T> Shown() {
        return PanelManager::LastShownPanel().As<T>();
    }
    // The sent code might happen to be 111111, hence the second choice. Until another code is sent
    // the result stays the same, so tests can type it in pieces.
    std::string WrongCode() { return SentCode() == "111111" ? "222222" : "111111"; }
    // Leaves the app and returns, as a player does who copies the code elsewhere; the clipboard is
    // set first because the return is what makes the app look at it.
    void ComeBackWithClipboard(std::string text) {
        Clipboard::Read = [text] { return text; };
        phone.App().Focus(false);
        phone.App().Focus(true);
        phone.Run(0.2);
    }
};

TEST_F(LogInScreens, ANewPlayerIsLedFromTheWelcomeToTheLobbyAndAnalyticsHearsEachStep) {
    OpenCodeScreen();
    EXPECT_TRUE(phone.Shows("+12025550143"));
    phone.Type(SentCode());
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_EQ(UserService::RetrieveUser()->phone, "+12025550143");
    // Once the lobby is up, neither the controller nor its overlay may be left over.
    EXPECT_FALSE(OnBoardingController::HasInstance() || PanelManager::CheckAvailability(PanelType::OnBoardingOverlay));

    std::vector<std::string> steps;
    for (const std::string& event : analytics->Sent()) {
        EXPECT_THAT(event, Not(HasSubstr(TestPhone::Number)));
        // The equals sign restricts the check to values that begin with the code; six digits could
        // turn up by chance inside a hash.
        EXPECT_THAT(event, Not(HasSubstr("=" + SentCode())));
        // sizeof counts the ten letters and the closing null, 11 in all, which is also the length
        // of the word with its space. The kept text thus begins at the first field.
        if (event.starts_with("onboarding ") && (engine::Contains(event, "otp") || engine::Contains(event, "welcome")))
            steps.push_back(event.substr(sizeof "onboarding"));
    }
    // Compares only the type and the value, so other fields of such an event may change without
    // breaking the test.
    auto step = [](std::string type, std::string value) {
        return testing::AllOf(HasSubstr("str_field0=" + type), HasSubstr("str_field1=" + value));
    };
    // The order is part of the check, and so is the absence of further matching events. The phone
    // number may appear only as the hex SHA-256 of its full form.
    EXPECT_THAT(
        steps,
        ElementsAre("str_field0=view_open str_field1=welcome_screen str_field2=new_user str_field3=otp int_field0=3",
                    step("click", "login_with_otp"), step("click", "register_new"), step("view_gone", "welcome_screen"),
                    step("view_open", "phone_number_screen"), HasSubstr(HexLower(Sha256("+12025550143"))),
                    step("view_gone", "phone_number_screen"), step("click", "back"), step("view_open", "otp_screen"),
                    step("state_change", "otp_entered"),
                    "str_field0=state_change str_field1=otp_verified str_field2=otp_screen str_field4=otp str_field5=1 "
                    "str_field6=twilio str_field7=manual",
                    "int_field3=0 int_field4=0 str_field0=view_gone str_field1=otp_screen"));
}

TEST_F(LogInScreens, TheSlidesMoveOnByThemselvesAndASwipeStartsTheWaitAnew) {
    OpenWelcome();
    Ref<PagedView> slides = Shown<LoginSelectionPanel>()->updateScrollSnap->scrollSnap;
    // The fourth wait is for slide 0 again: after the last slide the round starts over.
    for (int slide : {0, 1, 2, 0}) {
        phone.WaitFor("the next slide", [&] { return slides->Selected() == slide; }, 3.1);
        ExpectNoScreenFaults(fmt::format("welcome-{}", slide));
    }
    Drag(MiddleOf(slides) + Vec2(250, 0), MiddleOf(slides) - Vec2(250, 0));
    phone.WaitFor("the swiped slide", [&] { return slides->Selected() == 1; }, 0.5);
    // The swiped slide must still stand after 2.8 seconds and be gone after 3.2, so its waiting
    // time counts from the swipe.
    phone.Run(2.8);
    EXPECT_EQ(slides->Selected(), 1);
    phone.Run(0.4);
    EXPECT_EQ(slides->Selected(), 2);

    std::string opened;
    auto opening = UrlOpener::OnOpen->Add([&](const std::string& url) { opened = url; });
    phone.Tap("Privacy Policy");
    EXPECT_THAT(opened, testing::EndsWith("/privacy"));
    EXPECT_FALSE(phone.Shows("Sign in with Apple"));
}

TEST_F(LogInScreens, AnAppleSignInThatFailsGivesTheButtonBackAndOneThatSucceedsReachesTheServer) {
    remote["real_currency"] = "USD";
    auto apple = FakeAppleSignIn::Use();
    apple->isSupported = true;
    auto cloud = std::static_pointer_cast<FakeCloudPlatform>(*CloudPlatform::Current)->auth;
    OpenWelcome();
    ExpectNoScreenFaults("welcome-apple");
    // The first try fails at Apple, as no credential is set. The second gets past Apple and fails
    // at the cloud sign-in. Each later tap also proves that the failure before it gave the button
    // back.
    phone.Tap("Sign in with Apple");
    phone.Run(0.2);

    phone.Expect("SignInWithCredentialAsync");
    apple->credential = AppleCredential{.identityToken = "from-apple", .fullName = AppleCredential::Name{"Ann", "Lee"}};
    phone.Tap("Sign in with Apple");
    phone.WaitForText("Validation error. Retry");

    // With a user and a token from the cloud the third try reaches the game server, which must
    // receive the cloud's token and not Apple's.
    cloud->signIn = {.user = CloudAuth::User{.email = "ann@mail.example"}};
    cloud->identity = {.token = "from-cloud"};
    phone.Tap("Sign in with Apple");
    phone.WaitFor("the sign-in", [&] { return phone.CountCalls(SignInCall) == 1; });
    auto request = FromJson<authentication::UserRegistrationRequest>(phone.Web().requests.back().body);
    EXPECT_EQ(request.signupMediumType, "FIREBASE_APPLE");
    EXPECT_EQ(request.signupMediumId, "ann@mail.example");
    EXPECT_EQ(request.authToken, "from-cloud");
    EXPECT_EQ(ReaderWriter::GetData(Constant::TEMPORARY_FIRST_NAME), "Ann") << "his profile proposes it";
    EXPECT_EQ(ReaderWriter::GetData(Constant::TEMPORARY_LAST_NAME), "Lee");
    // Apple is given the hash of the nonce and the cloud the raw value, so that the cloud can
    // match the two.
    EXPECT_EQ(apple->lastNonce, HexLower(Sha256(cloud->credentials.back().rawNonce)));
}

TEST_F(LogInScreens, ANumberLosesItsLeadingZerosAndMustBeLongEnough) {
    remote["min_phone_number_length"] = "8";
    OpenNumberScreen();
    ExpectUsable("number-empty");
    // Without its two zeros this is 7911023, seven digits and one short of the minimum of 8; the 4
    // completes it.
    phone.Type("007911023");
    EXPECT_TRUE(phone.Shows("7911023"));
    EXPECT_FALSE(ButtonReading("Continue")->interactable);
    phone.Type("4");
    EXPECT_TRUE(ButtonReading("Continue")->interactable);
    ExpectUsable("number-filled");
    PressBack();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LoginSelectionPanel);
    EXPECT_FALSE(phone.Shows("Continue"));
}

TEST_F(LogInScreens, ANumberThatNamesItsCountryChoosesIt) {
    FakeNativeDevice::Use()->simCountry = "ca";
    OpenNumberScreen();
    Ref<InputField> field = Shown<NumberInputPanel>()->inputField;
    const UserData& user = OnBoardingController::Instance()->userData;
    struct Case {
        std::string typed, country, number;
    };
    // The order of the cases matters, as each starts with the country the last one left. +1 fits
    // Canada and keeps it at first, but coming from +225 it chooses the US. Without a plus, "4915
    // 123456" is a national number, so the chosen +49 goes in front of it. The bracketed zero is
    // dropped, while the one after +225 belongs to the number.
    for (const Case& one : {Case{"+1 202 555 0123", "CA", "+12025550123"},
                            {"+49 151 23456789", "DE", "+4915123456789"},
                            {"+49 (0)151 23456789", "DE", "+4915123456789"},
                            {"4915 123456", "DE", "+494915123456"},
                            {"+225 0707123456", "CI", "+2250707123456"},
                            {"+1 202 555 0123", "US", "+12025550123"}}) {
        field->SetText("");
        field->Type(one.typed);
        EXPECT_EQ(user.isoCode, one.country) << one.typed;
        EXPECT_EQ(user.GetfullPhoneNumber(), one.number);
        // The same text goes in a second time key by key, where the country has to be found while
        // the number is still incomplete.
        field->SetText("");
        phone.Type(one.typed);
        EXPECT_EQ(user.GetfullPhoneNumber(), one.number) << "letter by letter";
    }
    field->SetText("");
    // 00 stands for the plus, so 001 is read as +1.
    field->Type("001 202 555 0123");
    EXPECT_EQ(user.GetfullPhoneNumber(), "+12025550123");
    phone.Tap("+1");
    phone.WaitForText("United States");
    phone.Tap("Done");
    field->SetText("2025550123");
    // The plus lands before digits already there and makes "+2025550123". Read from the left that
    // would be +20 and a shorter number, but the chosen country and all ten digits must stay.
    field->SetCaret(0);
    phone.Type("+");
    EXPECT_EQ(user.GetfullPhoneNumber(), "+12025550123") << "a number begins with Egypt's code, too";

    field->SetText("");
    phone.Type("+");
    // The choice from the list settles the lone plus. The digits that follow are national and must
    // not be read as +90 and the rest.
    for (const char* choice : {"+1", "Uzbekistan", "Done"}) phone.Tap(choice);
    phone.Type("901234567");
    EXPECT_EQ(user.GetfullPhoneNumber(), "+998901234567") << "Turkey has +90";

    field->SetText("");
    // No country code begins with 0, so +998 stays until the United Kingdom is picked; then the
    // zero goes and +44 takes its place.
    phone.Type("+07911 123456");
    for (const char* choice : {"+998", "United Kingdom", "Done"}) phone.Tap(choice);
    EXPECT_EQ(user.GetfullPhoneNumber(), "+447911123456") << "he has typed it all";
}

TEST_F(LogInScreens, AZeroThatIsPartOfTheNumberStays) {
    FakeNativeDevice::Use()->simCountry = "ci";
    OpenNumberScreen();
    phone.Type("0707123456");
    phone.Tap("Continue");
    phone.WaitForText("+2250707123456");

    PressBack();
    phone.Type("0707123456");
    // Albania drops the leading zero, and the way back to +225 must bring it back, so what the
    // player typed may not be lost with the change.
    phone.Tap("+225");
    phone.Tap("Albania");
    phone.Tap("Done");
    phone.WaitForText("707123456");

    phone.Tap("+355");
    phone.Tap("+225");
    phone.Tap("Done");
    phone.WaitForText("0707123456");

    Ref<InputField> field = Shown<NumberInputPanel>()->inputField;
    // Erasing at caret 1 removes just the zero. Taken away by the player himself, it must not
    // return.
    field->SetCaret(1);
    field->Erase();
    EXPECT_EQ(field->Text(), "707123456") << "he had typed one too many";
}

TEST_F(LogInScreens, ContinueStandsAboveTheKeyboardAndStaysUnderTheFingerThatClosesIt) {
    OpenNumberScreen();
    phone.Type(TestPhone::Number);
    Screen::Current->keyboardHeight = 0.4f;
    phone.Run(0.1);
    Vec2 place = MiddleOf(ButtonReading("Continue"));
    EXPECT_GT(place.y, 0.4f * Screen::Current->Size().y);

    // The keyboard closes while the finger is down. Were the button to drop into the freed space
    // at once, the release at the old place would miss it and no code would be requested.
    Input::Current->Press(place);
    phone.Run(0.02);
    Screen::Current->keyboardHeight = 0;
    phone.Run(0.1);
    Input::Current->Release(place);
    phone.WaitForPanel(PanelType::OTPPanel);
}

TEST_F(LogInScreens, ThePickerChangesTheCountryOnlyWhenAnotherIsConfirmed) {
    OpenNumberScreen();
    phone.Tap("+1");
    ExpectNoScreenFaults("countries-first");
    phone.Tap("Albania");
    // Going back discards the marked country, so +1 must still stand.
    PressBack();
    EXPECT_TRUE(phone.Shows("+1") && !phone.Shows("Albania"));

    phone.Tap("+1");
    // The list has 246 entries counted from 0, so 245 is the last, and Zambia is in reach near it.
    Shown<NumberInputPanel>()->countryCodeSelector->scrollView->list->MoveTo(245);
    phone.Tap("Zambia");
    ExpectNoScreenFaults("countries-last");
    phone.Tap("Done");
    phone.Tap("+260");
    phone.WaitForText("Zambia");
    phone.Tap("Done");
    SubmitNumber();
    phone.WaitForText("+2602025550143");
}

TEST_F(LogInScreens, TheServerTellsWhyItSendsNoCode) {
    remote["onboarding_error_custom_messages"] = R"({"landline": "That is no mobile number"})";
    OpenNumberScreen();
    phone.Type(TestPhone::Number);
    // The remote text for "landline" wins over the server's "No". For "busy" there is none, so the
    // server's own "Wait" is shown.
    for (auto [body, shown] :
         {std::pair(R"({"errorCode": "landline", "detail": "No"})", "That is no mobile number"),
          {R"({"httpStatusCode": 400, "errorCode": "busy", "detail": "Wait", "invalidParams": []})", "Wait"}}) {
        phone.Web().On("POST", "OtpOnPhone", {.status = 400, .body = body});
        phone.Tap("Continue");
        phone.WaitForText(shown);
        ExpectUsable(std::string("number-refused-") + shown[0]);
    }
    // With neither an error code nor a detail to show, a popup has to tell of the failure.
    phone.Web().On("POST", "OtpOnPhone", {.status = 400, .body = "{}"});
    phone.Tap("Continue");
    phone.WaitFor("a popup", &PopUp::IsPopUpShowing);
}

TEST_F(LogInScreens, WhileARequestRunsThePlayerCannotLeave) {
    OpenNumberScreen();
    // The held request keeps the screen in its sending state, so that both ways back, the device's
    // and the arrow, can be tried meanwhile.
    phone.Web().Hold();
    SubmitNumber();
    PressBack();
    TapButton("‹");
    SavePictureIfAsked("number-sending");
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::NumberInputPanel);
    phone.Web().Release();
    phone.WaitForPanel(PanelType::OTPPanel);
    PressBack();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::NumberInputPanel);
    EXPECT_FALSE(ButtonReading("Continue")->interactable);
}

TEST_F(LogInScreens, AWrongCodeIsSentOnceAndCanBeCorrected) {
    OpenCodeScreen();
    ExpectUsable("code-empty");
    phone.Type(WrongCode().substr(0, 3));
    ExpectNoScreenFaults("code-half");
    // The sixth digit sends the code by itself. The hold must come before it, or the answer could
    // replace the "Verifying..." text too soon.
    phone.Web().Hold();
    phone.Type(WrongCode().substr(3));
    phone.WaitForText("Verifying...");
    SavePictureIfAsked("code-complete");
    phone.Web().Release();
    phone.WaitForText("Incorrect code");
    ExpectUsable("code-wrong");

    // Takes away the last digit and types the same one again. The code is complete once more but
    // already known to be wrong, so the count of requests must stay at one.
    Erase(1);
    phone.Type(WrongCode().substr(5));
    phone.Run(0.2);
    EXPECT_EQ(phone.CountCalls(SignInCall), 1u);
    Erase(6);
    EXPECT_FALSE(phone.Shows(WrongCode().substr(5)));
    phone.Type(SentCode());
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(LogInScreens, AfterAWrongCodeTheNextCanBeTypedAtOnce) {
    OpenCodeScreen();
    phone.Type(WrongCode());
    phone.WaitForText("Incorrect code");
    // Nothing is erased here: the first new digit has to clear the wrong code by itself.
    phone.Type(SentCode());
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(LogInScreens, AfterASecondCodeTheNextMustWaitUnlessThePlayerTypes) {
    OpenCodeScreen();
    phone.Tap("Resend");
    phone.WaitForText("Code resent");
    ExpectUsable("code-resent");
    // After the first resend the offer is still missing 25 seconds later; it comes back only after
    // a longer wait.
    phone.Run(25);
    EXPECT_FALSE(phone.Shows("Resend"));
    phone.Tap("Resend");
    phone.WaitForText("Code resent");
    // The code sent at the start and two resends make three messages.
    EXPECT_EQ(phone.Server().sms.size(), 3u);
    // A single digit brings the offer back without the wait. SentCode is asked again here because
    // the resends came in between.
    phone.Type(SentCode().substr(0, 1));
    EXPECT_TRUE(phone.Shows("Resend"));
    phone.Type(SentCode().substr(1));
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(LogInScreens, OnlyACodeIsTakenFromTheClipboardAndNothingOfItIsLogged) {
    OpenCodeScreen();
    // Six letters, five digits and seven digits: each misses the form of a code in one way, and
    // none may cause a request.
    for (const char* text : {"qwerty", "12345", "1234567"}) ComeBackWithClipboard(text);
    EXPECT_EQ(phone.CountCalls(SignInCall), 0u);
    EXPECT_FALSE(phone.App().Logged("qwerty"));
    ComeBackWithClipboard(SentCode());
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(LogInScreens, RetryGoesOnWhereverTheNetworkWasLost) {
    OpenNumberScreen();
    auto retryOnline = [&] {
        phone.WaitForText("No Connection");
        // The network must be back before Retry is tapped, or the repeated request would fail as
        // well.
        phone.SetOffline(false);
        phone.Tap("Retry");
    };
    phone.SetOffline(true);
    SubmitNumber();
    retryOnline();
    phone.WaitForPanel(PanelType::OTPPanel);
    phone.SetOffline(true);
    phone.Type(SentCode());
    retryOnline();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(LogInScreens, ACodeThatTheServerFailedToCheckMayBeSentAgain) {
    OpenCodeScreen();
    phone.Web().On("POST", SignInCall, {.status = 500});
    phone.Type(SentCode());
    phone.WaitForText("Oops...");
    phone.Tap("Retry");
    phone.Tap("Verify");
    // One request came from the last digit and just one more from the two taps. Unlike a code
    // found wrong, one that was not checked may be sent again unchanged.
    EXPECT_EQ(phone.CountCalls(SignInCall), 2u);
}

TEST_F(LogInScreens, WhoIsRefusedAsAGuestSignsInWithANewNumberAndIsAskedForHisName) {
    remote["fue_experience"] = R"({"fue_experience": [{"guest_login_at_start": true}]})";
    phone.Expect("Guest login failed");
    phone.Server()([](backend::Backend& server) { server.GetRules().asksForUserName = true; });
    // The guest login uses the same call as the phone sign-in, so the refusal must be set before
    // the launch.
    phone.Web().On("POST", SignInCall, {.status = 400});
    phone.Launch();
    phone.Tap("Retry");
    // From here the call goes through to the simulated server; with the refusal still in force the
    // phone sign-in would fail too.
    phone.Web().On("POST", SignInCall, [&](const WebRequest& call) { return phone.PassOn(call); });
    phone.SignIn();
    phone.WaitForPanel(PanelType::UserNameSelectionPopup);
}

}
}
