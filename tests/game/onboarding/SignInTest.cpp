/*
 * Checks signing in by phone code, turning a guest into an account, and the start-up tasks that
 * register the device and log a guest in. A test first lays out the answers of the fake web server
 * and cloud platform, then starts a request and runs the app for a moment so that the answers
 * arrive. Results are read from three places: what the listener heard, what the tasks or callbacks
 * put into reports, and what UserService stored. Answers must be set before the run that needs
 * them, and settings loaded before a code is requested.
 */
#include "engine/scene/Scenes.h"
#include "game/authentication/DeviceRegistrationResponse.h"
#include "game/authentication/UserService.h"
#include "game/character/model/References.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/core/configuration/Config.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/device/GeoLocation.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/onboarding/signin/AuthenticationManager.h"
#include "game/onboarding/signin/DeviceRegistrationTask.h"
#include "game/onboarding/signin/GuestLoginTask.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/PopUp.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"
#include "tests/support/Touch.h"

namespace authentication {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr const char* Phone = "+447911123456";

/// Writes down what it hears.
class Listener : public IAuthenticationEventListener, public Object {
public:
    // Kept in the order of arrival, so a test can look at the last entry or compare the whole
    // sequence.
    std::vector<std::string> heard;

    void OnAutoVerified(const std::string&) override {}
    void OnCodeSent(const Text& authType, const Text&) override { heard.push_back("sent by " + authType); }
    void OnCodeRead(const std::string&) override {}
    void OnAuthError(const std::string& message) override { heard.push_back("not sent: " + message); }
    void OnWrongCodeEntered(bool) override { heard.push_back("wrong code"); }
    // Both overloads write the same word, so a test cannot tell from the list which one was
    // called.
    void OnGenericValidationError(const std::exception&) override { heard.push_back("invalid"); }
    void OnGenericValidationError(const std::string&) override { heard.push_back("invalid"); }
    void SendOtpOnPhoneError(const api::NetworkResponse&) override { heard.push_back("refused"); }
    void OnLoginOrRegistrationComplete(const api::NetworkResponse& response) override {
        heard.push_back(fmt::format("complete {}", response.responseCode));
    }
    onboarding::OnBoardingBi& GetOnBoardingBi() override { return bi_; }

private:
    onboarding::OnBoardingBi bi_;
};

class SignInTest : public ApiTest {
protected:
    SignInTest() {
        MakeSharedViews();
        // Lets requests for a code succeed in tests that set no other answer.
        app.web.On("POST", "/sendSignUpOtpOnPhone", {.status = 200});
    }

    /// Over the shipped ones.
    void LoadSettings(const OrderedMap<std::string, std::string>& values = {}) {
        // Replaces the whole set of fetched values, so settings from an earlier call do not
        // linger. The platform gets a moment to start before the settings are loaded, and the load
        // gets another to finish.
        cloud->settings.fetched = values;
        FirebaseManager::Instance()->Initialize();
        app.Run(0.1);
        GameServices::RemoteConfig().LoadRemoteConfig({}, {});
        app.Run(0.1);
    }

    void AnswerWithUser(const std::string& id, bool isNew = true, int points = 0) {
        // The suffix marks whose tokens these are: for id "9" the access token reads
        // "access-of-9", which tests use to see whether it was stored or logged.
        NewJwtDto tokens = MakeTokens(3600, "-of-" + id);
        UserRegistrationResponse answer{.appUser = std::make_shared<AppUser>(),
                                        .jwtToken = tokens.jwtToken,
                                        .accessTokenWithKey = tokens.accessTokenWithKey,
                                        .refreshToken = tokens.refreshToken,
                                        .userLocation = std::make_shared<UserLocation>(),
                                        .userXPDto = wallet_and_xp::UserXPResponse{.points = points},
                                        .allowGameplay = true};
        answer.appUser->isNew = isNew;
        answer.appUser->user->id = id;
        answer.appUser->user->phone = Phone;
        answer.userLocation->mostSpecificSubDivisionIso = "KEN";
        AnswerSignIn({.status = 200, .body = WriteJson(answer)});
    }
    // Sets the raw answer to a sign-in, which lets tests send refusals and broken bodies as well
    // as users.
    void AnswerSignIn(WebResponse answer) {
        app.web.On("POST", "user-management/users", [answer](const WebRequest& request) {
            // Requests for a code can match the same address pattern. They get a plain 200, so
            // that a refusal meant for the sign-in does not already stop the code from being sent.
            return engine::Contains(request.url, "OtpOnPhone") ? WebResponse{.status = 200} : answer;
        });
    }

    void RequestCode() {
        manager->StartPhoneNumberVerification(Phone, "GB", "");
        app.Run(0.1);
    }
    // Requests a new code each time, so a second call also counts towards the limits on resending.
    void SignInWithCode() {
        RequestCode();
        manager->VerifyPhoneNumberWithCode("314159");
        app.Run(0.5);
    }
    UserRegistrationRequest LastRequest() const {
        // Reads the body of the very last request of any kind, so it has to be called before
        // another request goes out.
        return FromJson<UserRegistrationRequest>(app.web.requests.back().body);
    }

    void Start(std::shared_ptr<splash::IBackgroundTaskExecutor> task) {
        // A task that waits for the player reports nothing, which is why some tests expect reports
        // to stay empty.
        StartPersistent(task->Execute([this](bool succeeded) { reports.push_back(succeeded); }));
        app.Run(0.5);
    }
    void AnswerWithDevice(const char* method, const char* appVersion) {
        // The id 7 comes back in the address of later updates, as in "devices/7".
        DeviceRegistrationResponse record{.device = {.id = 7, .idForAdvertiser = "ad", .idForVendor = "vendor"},
                                          .appVersion = appVersion};
        app.web.On(method, "user-management/devices", {.status = 200, .body = WriteJson(record)});
    }

    std::shared_ptr<FakeCloudPlatform> cloud = FakeCloudPlatform::Use();
    std::shared_ptr<FakeNativeDevice> device = FakeNativeDevice::Use();
    std::shared_ptr<Listener> listener = std::make_shared<Listener>();
    // Gets a bare pointer, so the listener is declared above it: it is built before the manager
    // and destroyed after it.
    std::shared_ptr<AuthenticationManager> manager = std::make_shared<AuthenticationManager>(listener.get());
    std::vector<bool> reports;
};

TEST_F(SignInTest, TheFirstCodesComeBySmsAndLaterOnesByACall) {
    LoadSettings();
    std::vector<std::string> methods;
    for (int request = 0; request < 4; ++request) {
        // Before the fourth request the count of codes is cleared, which brings the method back
        // from "call" to "sms".
        if (request == 3) manager->ResetAuthData();
        RequestCode();
        methods.push_back(LastRequest().otpMethod);
    }
    // Requests one and two go by SMS, the third by call, and the fourth is the first after the
    // reset.
    EXPECT_THAT(methods, ElementsAre("sms", "sms", "call", "sms"));
    EXPECT_EQ(listener->heard.back(), "sent by zandorauth");
}

TEST_F(SignInTest, ACodeSignsInAndTheAnswerIsStoredWithoutATraceOfSecrets) {
    LoadSettings();
    int changes = 0;
    // The subscriptions are held in variables so that they last for the whole test.
    auto counting = UserService::OnUserChanged->Add([&](const std::string&) { ++changes; });
    auto hearing = GlobalEvents::OnRegistrationCompleted->Add([&](bool success) { reports.push_back(success); });
    // An existing user with 10 points, not a new one; the finished first match checked below rests
    // on this answer.
    AnswerWithUser("9", false, 10);
    SignInWithCode();

    UserRegistrationRequest request = LastRequest();
    EXPECT_EQ(request.signupMediumType, "ZANDOR_PHONE_OTP");
    EXPECT_EQ(request.signupMediumData, "phone_auth");
    EXPECT_EQ(request.signupMediumId, Phone);
    EXPECT_EQ(request.authToken, "314159");
    EXPECT_EQ(request.countryIsoCode, "GB");
    EXPECT_EQ(request.languageCode, "en");
    // The key travels wrapped for the server, so the test unwraps it with the server's key and
    // checks that something is inside.
    EXPECT_FALSE(serverKey.Unwrap(request.key, request.keyId).empty());

    EXPECT_EQ(listener->heard.back(), "complete 200");
    EXPECT_THAT(reports, ElementsAre(true));
    EXPECT_EQ(UserService::GetUserId(), "9");
    EXPECT_EQ(UserService::GetRenewedJwtDto()->jwtToken, "access-of-9");
    EXPECT_TRUE(UserService::IsUserAllowedGameplayWithoutAccessCode());
    EXPECT_TRUE(Utility::IsFueMatchCompleted());
    EXPECT_EQ(ReaderWriter::GetData<GeoLocation>(GeoLocation::SERVER_DETECTED_GEO_LOCATION).administrativeAreaIsoCode,
              "KEN");
    EXPECT_EQ(analytics->userId, "9");
    EXPECT_EQ(analytics->commonParams["res_int_field3"].value, "1");
    // Neither the code, the new access token, the phone number nor the guest token may turn up in
    // the log. The c_str() gives the last one the type of the others, as a braced list needs a
    // single type.
    for (std::string secret : {"314159", "access-of-9", Phone, request.mainGuestAuthToken->c_str()})
        EXPECT_FALSE(app.Logged(secret)) << secret;

    // Signing in again as "9" stores the same id, so the count of changes stays at 1.
    SignInWithCode();
    EXPECT_EQ(changes, 1) << "the same user again is no change";
}

TEST_F(SignInTest, AnAnswerWithoutAUserIsAFailureAndStoresNothing) {
    LoadSettings();
    // Nothing at all, no JSON, JSON without a user, and a user that is null although token and
    // permission are there.
    for (const char* body :
         {"", "<html>", "{}", R"({"appUser": {"user": null}, "jwtToken": "t", "allowGameplay": true})"}) {
        AnswerSignIn({.status = 200, .body = body});
        SignInWithCode();
        // The server said 200, but the listener is told -1, so success depends on the content and
        // not on the status alone.
        EXPECT_EQ(listener->heard.back(), "complete -1") << body;
        EXPECT_FALSE(UserService::IsRegisteredUser() || UserService::IsUserAllowedGameplayWithoutAccessCode());
    }
}

TEST_F(SignInTest, AnUpdateOfWhoHasGoneMeanwhileIsNotStored) {
    auto userOf = [](const char* id) {
        auto appUser = std::make_shared<AppUser>();
        appUser->user->id = id;
        return appUser;
    };
    app.web.On("PATCH", "users/9", {.status = 200, .body = WriteJson(*userOf("9"))});
    UserService::SaveUser(userOf("9"));
    auto note = [this](const api::NetworkResponse& response) { reports.push_back(response.isSuccess); };
    // The first update is answered while "9" is still signed in, so it reports success.
    manager->UpdateUser("9", *userOf("9"), note);
    app.Run(0.1);
    manager->UpdateUser("9", *userOf("9"), note);
    // The user changes after the second update is sent but before the app runs and handles the
    // answer. The server's 200 for "9" must then count as a failure and leave "10" in place.
    UserService::SaveUser(userOf("10"));
    app.Run(0.1);
    EXPECT_THAT(reports, ElementsAre(true, false));
    EXPECT_EQ(UserService::GetUserId(), "10");
}

TEST_F(SignInTest, TheCloudPlatformChecksItsOwnCodesUntilTooManyWereAskedFor) {
    // "ALL" sends the number to the cloud platform instead of the game's own server, for up to 3
    // code requests.
    LoadSettings({{"firebase_login_regions", "ALL"}, {"sms_max_resend", "3"}});
    AnswerWithUser("9");
    // No sign-in result is set on the platform yet, so this code is heard as wrong.
    SignInWithCode();
    cloud->auth->signIn = {.user = CloudAuth::User{.phoneNumber = Phone}};
    cloud->auth->identity = {.token = "identity"};
    SignInWithCode();
    // The second request hands back the resend token of the first, while the code is checked
    // against the verification of the second.
    EXPECT_EQ(cloud->auth->codeRequests.back().resendToken, "resend-1");
    EXPECT_EQ(cloud->auth->credentials.back().token, "verification-2");
    // After the platform has accepted the code, the game server receives the platform's identity
    // token and not the code itself.
    EXPECT_EQ(LastRequest().authToken, "identity");
    EXPECT_EQ(LastRequest().signupMediumData, "firebase_auth");

    // The third request reaches the platform and fails there. It still uses up the limit of 3, so
    // the fourth goes to the game's own server.
    cloud->auth->phoneError = "TOO_SHORT";
    RequestCode();
    RequestCode();
    EXPECT_THAT(listener->heard, ElementsAre("sent by firebase", "wrong code", "sent by firebase", "complete 200",
                                             "not sent: TOO_SHORT", "sent by zandorauth"));
}

TEST_F(SignInTest, ACloudPlatformThatDoesNotStartIsGivenUpAfterThreeTries) {
    // Set before LoadSettings, which is what initializes the platform.
    cloud->status = DependencyStatus::Missing;
    app.Expect("Could not resolve");
    app.Expect("not ready for use");
    LoadSettings();
    cloud->settings.active["firebase_login_regions"] = "ALL";
    manager->InitializeAuthClient({}, [&](bool isReady) { reports.push_back(isReady); });
    // The answer comes between 1.9 and 2.2 seconds: until the last try has failed the callback is
    // not called at all, and then it is called once with false.
    app.Run(1.9);
    EXPECT_THAT(reports, IsEmpty());
    app.Run(0.3);
    EXPECT_THAT(reports, ElementsAre(false));
}

// Starts from a signed-in guest with the id "42" and the access token "access". Loading the splash
// scene stands for a restart of the app, so the scene is registered with a counter in place of its
// content.
class GuestConversionTest : public SignInTest {
protected:
    GuestConversionTest() {
        LoadSettings();
        SignIn();
        Scenes::Register("SplashScene_Darize", [this] { ++restarts; });
    }
    void Press(const char* button) {
        TapButton(button);
        app.Run(0.5);
    }

    int restarts = 0;
};

TEST_F(GuestConversionTest, AGuestWhoKeepsHisIdIsSimplySignedIn) {
    // The answer carries the guest's own id, so there is nothing to switch and no question to ask,
    // even with progress on the account.
    AnswerWithUser("42", false, 10);
    SignInWithCode();
    EXPECT_FALSE(PopUp::IsPopUpShowing());
    EXPECT_FALSE(UserService::IsGuestUser());
    EXPECT_EQ(listener->heard.back(), "complete 200");
}

TEST_F(GuestConversionTest, AnotherNewAccountRestartsTheAppEvenWhenAnotherPopupWasInTheWay) {
    AnswerWithUser("9");
    // Shown before the sign-in, so the notice about the restart has to wait its turn. It appears
    // once "Fine" is pressed, and the restart itself waits for "Okay".
    PopUp::Show({.type = PopUpTypes::YES, .heading = "News", .yesString = "Fine"});
    SignInWithCode();
    Press("Fine");
    ExpectNoScreenFaults("guest-relaunch");
    EXPECT_EQ(restarts, 0);
    Press("Okay");
    EXPECT_EQ(restarts, 1);
    EXPECT_TRUE(*Config::IsReloading);
    EXPECT_EQ(UserService::GetUserId(), "9");
}

TEST_F(GuestConversionTest, AnAccountWithProgressWarnsFirstAndTheGuestMayTurnBack) {
    // Not new and with 10 points: such an account asks before it replaces the guest, unlike the
    // new one above.
    AnswerWithUser("9", false, 10);
    SignInWithCode();
    ExpectNoScreenFaults("guest-warning");
    // Turning back keeps the guest's id and token, yet the listener still hears a completed
    // sign-in, so the log-in flow does not hang.
    Press("×");
    EXPECT_EQ(UserService::GetUserId(), "42");
    EXPECT_EQ(UserService::GetRenewedJwtDto()->jwtToken, "access");
    EXPECT_EQ(listener->heard.back(), "complete 200");
    EXPECT_THAT(analytics->Sent(), Contains(HasSubstr("str_field1=cancel")));

    // The same sign-in again, this time accepted; the single restart shows that turning back did
    // not cause one.
    SignInWithCode();
    Press("Switch Account");
    EXPECT_EQ(UserService::GetUserId(), "9");
    EXPECT_EQ(restarts, 1);
}

TEST_F(SignInTest, ADeviceIsRegisteredOnceAndUpdatedForEachNewVersion) {
    auto references = SceneObject::Make()->Add<character::References>();
    AnswerWithDevice("POST", "1.0.0");
    AnswerWithDevice("PATCH", "1.1.0");
    // The first launch registers with POST. The second finds the stored record with an unchanged
    // version and sends nothing, but reports success too.
    for (int launch = 0; launch < 2; ++launch) Start(std::make_shared<DeviceRegistrationTask>());
    EXPECT_EQ(CountCalls("devices"), 1u);
    EXPECT_EQ(analytics->identifier, "7");
    EXPECT_FALSE(references->IsAppUpdate);

    device->appVersion = "1.1.0";
    // Version 1.1.0 differs from the stored 1.0.0, so the first launch sends one PATCH. Its answer
    // is stored, and the second launch is quiet again.
    for (int launch = 0; launch < 2; ++launch) Start(std::make_shared<DeviceRegistrationTask>());
    EXPECT_EQ(CountCalls("devices/7"), 1u);
    EXPECT_EQ(FromJson<DeviceRegistrationResponse>(app.web.requests.back().body).appVersion, "1.1.0");
    EXPECT_TRUE(references->IsAppUpdate);
    EXPECT_THAT(reports, ElementsAre(true, true, true, true));
}

TEST_F(SignInTest, ADeviceThatTheServerDoesNotKnowRegistersAgain) {
    // The record comes back with an older version than the device has, which makes the next launch
    // try an update.
    AnswerWithDevice("POST", "0.9.0");
    Start(std::make_shared<DeviceRegistrationTask>());
    app.web.On("PATCH", "devices/7", {.status = 404});
    Start(std::make_shared<DeviceRegistrationTask>());
    // The question mark leaves out the refused update to "devices/7" and counts the two
    // registrations.
    EXPECT_EQ(CountCalls("devices?"), 2u);
    EXPECT_THAT(reports, ElementsAre(true, true));
}

TEST_F(SignInTest, WithoutANetworkTheDeviceWaitsForTheRetry) {
    // No answer is set for the address, which the task meets as a missing network. It shows a
    // Retry button and holds back its report.
    Start(std::make_shared<DeviceRegistrationTask>());
    EXPECT_THAT(reports, IsEmpty());
    // Must be in place before the tap, since Retry sends the request at once.
    AnswerWithDevice("POST", "1.0.0");
    TapButton("Retry");
    app.Run(0.5);
    EXPECT_THAT(reports, ElementsAre(true));
}

TEST_F(SignInTest, ABannedDeviceCanOnlyLeave) {
    LoadSettings();
    app.web.On("POST", "devices", {.status = 403});
    // An ordinary popup is already open; the notice of the ban must be seen in spite of it.
    PopUp::Show({.type = PopUpTypes::YES, .heading = "News"});
    Start(std::make_shared<DeviceRegistrationTask>());
    ExpectNoScreenFaults("device-banned");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("can no longer be used")));
    TapButton("Exit");
    app.Run(0.5);
    EXPECT_TRUE(app.Quitting());
    // The task reports neither success nor failure, so start-up cannot go on behind the notice.
    EXPECT_THAT(reports, IsEmpty());
}

TEST_F(SignInTest, AGuestSignsInWithHisDeviceOnce) {
    app.Expect("Guest login failed");
    // With no stored device there is nothing to identify the guest by, so the task fails without a
    // call to the server; the count of 1 below includes this run.
    Start(std::make_shared<GuestLoginTask>());
    EXPECT_THAT(reports, ElementsAre(false)) << "without a device record";

    // Stored directly, without the registration task. The guest's token is then made of both ids,
    // "ad:vendor", and his medium id is the device id, 7.
    DeviceRegistrationResponse{.device = {.id = 7, .idForAdvertiser = "ad", .idForVendor = "vendor"}}.Save();
    AnswerWithUser("9");
    // The second launch finds the guest signed in and reports success without another call.
    for (int launch = 0; launch < 2; ++launch) Start(std::make_shared<GuestLoginTask>());
    EXPECT_THAT(reports, ElementsAre(false, true, true));
    EXPECT_EQ(CountCalls("users"), 1u);
    EXPECT_EQ(LastRequest().signupMediumType, "GUEST");
    EXPECT_EQ(LastRequest().authToken, "ad:vendor");
    EXPECT_EQ(LastRequest().signupMediumId, "7");
}

TEST_F(SignInTest, ARefusedGuestGoesOnUnlessHeIsBanned) {
    app.Expect("Guest login failed");
    DeviceRegistrationResponse{.device = {.id = 7}}.Save();
    // A 401 is reported as false and shows no popup, so start-up can go on without a guest.
    AnswerSignIn({.status = 401});
    Start(std::make_shared<GuestLoginTask>());
    EXPECT_FALSE(PopUp::IsPopUpShowing());
    AnswerSignIn({.status = 403});
    Start(std::make_shared<GuestLoginTask>());
    ExpectNoScreenFaults("account-banned");
    EXPECT_TRUE(PopUp::IsPopUpShowing());
    // The single entry is from the 401. After the 403 the popup stays up and the task reports
    // nothing.
    EXPECT_THAT(reports, ElementsAre(false));
}

}
}
