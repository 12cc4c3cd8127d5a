/*
 * Follows the app from its start to the lobby: signing in, coming back, logging out, changing from
 * guest to account, and starting under lost networks, failed or damaged answers and early exits. A
 * test sets up faults and settings first, because the app reads them while it launches, and then
 * waits for the screen the player should reach. Close() followed by Launch() stands for a new
 * start of the app on the same phone, with the files of the earlier one, and much of what is
 * checked here rests on what survives that.
 */
#include <regex>

#include "engine/scene/Scenes.h"
#include "engine/text/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/authentication/UserService.h"
#include "game/bi/FakeStrellBi.h"
#include "game/bi/attribution/UAEventsManager.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/platform/FakeDeepLinks.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/messaging/LSMessageService.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/splash/StartScene.h"
#include "tests/support/Mutate.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace core;
using authentication::UserService;
using ui::PanelType;

namespace {

bool IsOnSplash() { return Scenes::Active().index == splash::StartScene::Index; }

TEST(FirstLaunch, ANewPlayerSignsInPlaysAndIsKnownTheNextTime) {
    TestPhone phone(TestPhone::Wire::Real);
    phone.Launch();
    phone.WaitForPanel(PanelType::LoginSelectionPanel);
    phone.SignIn();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    std::string name = UserService::GetUserName();
    ASSERT_FALSE(name.empty());
    phone.WaitForText(name);
    phone.WaitFor("the channel", [] { return messaging::LSMessageService::Instance()->Connected(); });
    TapEvent(phone, "Friendly Rally");
    PlayUntilResult(phone);
    LeaveResult(phone);

    phone.Restart();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.WaitForText(name);
    // Still the one message from the first sign-in: the restart got to the lobby without asking
    // for another code.
    EXPECT_EQ(phone.Server().sms.size(), 1);
}

TEST(FirstLaunch, AReturningPlayerFetchesNoTableAgainAndPlaysOneMatchAfterAnother) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    phone.Restart();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    // Equal counts mean that each call to the static host was for this one table, so the others
    // came from the phone's own files.
    EXPECT_EQ(phone.CountCalls("static.darize.example"), phone.CountCalls("/cashProducts")); // these are never kept
    EXPECT_TRUE(bi::UAEventsManager::IsInitialized());
    ExpectNoScreenFaults("launchpad");
    // Changes only the label on the screen, to see whether the layout holds a name of this length.
    LabelReading(UserService::GetUserName())->text = "Wolfeschlegelsteinhausen_1984";
    ExpectNoScreenFaults("launchpad-long-name");
    TapEvent(phone, "Friendly Rally");
    PlayUntilResult(phone);
    LeaveResult(phone);
    TapEvent(phone, "Friendly Rally");
    PlayUntilResult(phone);
    LeaveResult(phone);
}

TEST(FirstLaunch, WhoLogsOutSignsInAgainTheNextTime) {
    TestPhone phone;
    phone.LaunchSignedIn();
    std::string name = UserService::GetUserName();
    UserService::LogOutUser();
    phone.Tap("Exit");
    EXPECT_TRUE(phone.App().Quitting());

    phone.Close();
    phone.LaunchSignedIn();
    // The same name shows that the sign-in led back to the old account and didn't open a new one.
    EXPECT_TRUE(phone.Shows(name));
}

TEST(FirstLaunch, AGuestWhoSwitchesToHisAccountFindsTheAppStartedOverForIt) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    std::string name = UserService::GetUserName(), id = UserService::GetUserId();
    UserService::LogOutUser();
    phone.Tap("Exit");

    phone.Close();
    // Set while the app is closed, so that the next start already lets the player in as a guest.
    FakeCloudPlatform::Use()->settings.fetched["fue_experience"] =
        R"({"fue_experience": [{"guest_login_at_start": true, "relaunch_app_title": "Almost There"}]})";
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_TRUE(UserService::IsGuestUser());

    onboarding::OnBoardingController::Instance()->ContinueWithSMS("profile", "login");
    phone.EnterNumberAndCode();
    phone.Tap("Okay");
    // The account isn't slipped under the running lobby: the app goes back to its first scene and
    // loads again from there.
    phone.WaitFor("the splash", &IsOnSplash);
    phone.WaitForText(name);
    EXPECT_EQ(phone.CountCalls("/dataVersions"), 1);
    // The channel has to follow the change of user. There are two connections, one for the guest
    // and one for the account, and the last must carry the account's id.
    EXPECT_THAT(phone.Channel().connects.back().user, testing::EndsWith("_" + id));
    EXPECT_THAT(phone.Channel().connects, testing::SizeIs(2));
    TapEvent(phone, "Friendly Rally");
    PlayUntilResult(phone);
    LeaveResult(phone);
}

// Gathers whatever the app has let out, namely events, crash lines, log lines and files, into one
// text and searches it for the secrets. The code from the message counts only if neither a digit
// nor a dot comes before it and no digit after it: 123456 is found in "code 123456." but not in
// 91234567.
TEST(FirstLaunch, NoSecretOfASignInReachesALogAnEventOrAFile) {
    TestPhone phone;
    auto cloud = FakeCloudPlatform::Use();
    auto analytics = bi::FakeStrellBi::Use();
    phone.LaunchSignedIn();
    // Writes out what is still in memory, or the files would be searched without it.
    ReaderWriter::Flush();

    std::string traces = Join(analytics->Sent(), "\n") + Join(cloud->crashes.lines, "\n");
    for (const LogEntry& line : phone.App().Lines()) traces += line.text;
    for (const auto& [path, content] : phone.ReadFiles()) traces += content;
    // Proves that the text holds real traces. If it were empty, the searches below would find
    // nothing and pass.
    ASSERT_TRUE(Contains(traces, "UserPublicKey"));

    std::string sharedKey =
        DeviceUtils::GetSensitiveCredentialForKey(Constant::ENCRYPTED_PELLMAR_KEY, Constant::ENCRYPTED_PELLMAR_KEY);
    auto tokens = UserService::GetRenewedJwtDto();
    for (const std::string& secret : {tokens->accessTokenWithKey, tokens->refreshToken, tokens->jwtToken, sharedKey})
        EXPECT_FALSE(Contains(traces, secret)) << secret;
    // Six digits may lie inside a longer number by chance.
    EXPECT_FALSE(std::regex_search(traces, std::regex("[^0-9.]" + phone.Server().sms.back().code + "[^0-9]")));
}

TEST(FirstLaunch, AnAppThatIsClosedOnTheWayStartsClean) {
    TestPhone phone;
    // Closes the app after 0 to 13 frames, at 60 a second, so that each early step of the start
    // gets cut off once.
    for (int frames = 0; frames < 14; ++frames) {
        phone.Launch();
        phone.Run(frames / 60.0);
        phone.Close();
    }
    phone.Launch();
    phone.Tap("Continue with phone number");
    phone.WaitForPanel(PanelType::NumberInputPanel);
    phone.Type(TestPhone::Number);
    phone.Tap("Continue");
    phone.WaitForPanel(PanelType::OTPPanel);

    // Closed between number and code: the next start must allow a whole new sign-in.
    phone.Close();
    phone.LaunchSignedIn();
    TapEvent(phone, "Friendly Rally");
}

TEST(FirstLaunch, OneRetryGoesOnAfterALostNetworkInAnyPhase) {
    for (const char* firstLostCall : {"/devices", "/gameData", "/events/SALE"}) {
        SCOPED_TRACE(firstLostCall);
        TestPhone phone;
        phone.Expect("Error while downloading the image");
        // Cuts the network from inside the first matching call, so that the loss hits exactly this
        // phase. The exchange turns the flag off at once, and later calls pass untouched, or the
        // retry could never succeed.
        phone.Web().On("", firstLostCall, [&phone, isFirst = true](const WebRequest& request) mutable {
            if (std::exchange(isFirst, false)) phone.SetOffline(true);
            return phone.PassOn(request);
        });
        phone.Launch();
        phone.WaitForText("No Connection");
        // A retry without a network must stay on the splash and leave the button there for the
        // next one.
        phone.Tap("Retry");
        phone.Run(5);
        EXPECT_TRUE(IsOnSplash());

        phone.SetOffline(false);
        phone.Tap("Retry");
        phone.WaitForPanel(PanelType::LoginSelectionPanel);
        EXPECT_FALSE(phone.Shows("No Connection"));
    }
}

TEST(FirstLaunch, AFailedFetchEndsAtItsPopup) {
    for (const char* call : {"/gameData", "/shopItems", "/nftTemplateData"}) {
        SCOPED_TRACE(call);
        TestPhone phone;
        phone.Expect("Game blocking task failed");
        phone.Web().On("GET", call, {.status = 500});
        phone.Launch();
        phone.Run(20);
        EXPECT_TRUE(IsOnSplash());
        // The status of the failed call stands directly behind the sentence, hence "persists.500".
        EXPECT_THAT(ShownTexts(), testing::Contains(testing::EndsWith("if the issue persists.500")));
        phone.Tap("Exit");
        EXPECT_TRUE(phone.App().Quitting());
    }
}

// Damages answers of the server at random and asks only that the player is never stuck: he needs a
// way out, a way to try again, or the lobby.
TEST(FirstLaunch, NoBrokenAnswerLeavesThePlayerWithoutAButton) {
    constexpr std::array calls{"/dataVersions",       "/gameData",           "/staticValues",
                               "/shopItems",          "/nftTemplateData",    "userABVariantDetail",
                               "fetchUserCharacters", "PlayEventCountDetail"};
    TestPhone phone;
    phone.Expect("");
    phone.LaunchSignedIn();
    for (size_t round = 0; round < Rounds(calls.size()); ++round) {
        // Goes round the list: with 8 calls, round 11 takes number 3, "/shopItems".
        const char* call = calls[round % calls.size()];
        SCOPED_TRACE(fmt::format("round {}: {}", round, call));
        phone.Close();
        // Kept tables would not be fetched again, and the damaged answer would never be read.
        gameContent::StaticDataUseCase::ClearAllCachedData(false);
        // The round is the seed, so a failure can be repeated from the number in its trace. The
        // generator lives on in the handler, so a second call in the same round is damaged
        // differently.
        phone.Web().On("GET", call, [&phone, luck = std::mt19937(round)](const WebRequest& request) mutable {
            WebResponse answer = phone.PassOn(request);
            answer.body = Mutated(answer.body, luck);
            return answer;
        });
        phone.Launch();
        phone.WaitFor("a button",
                      [] { return ButtonReading("Exit") || ButtonReading("Retry") || ControlReading("Contests"); });
    }
}

TEST(FirstLaunch, AnotherEnvironmentsUserIsForgottenButNotTheLinkThatOpenedTheApp) {
    TestPhone phone;
    phone.LaunchSignedIn();
    // Makes the stored user look like one from another environment, which the next start finds
    // out.
    ReaderWriter::SaveData("current_env", "EnvTypeQa");
    phone.Close();
    auto links = std::make_shared<FakeDeepLinks>();
    links->latest.metadata = {{"utm_source", "poster"}};
    // In place before the launch, because the app takes up the link that opened it while it
    // starts.
    DeepLinks::Current = links;
    phone.Launch();
    phone.WaitForPanel(PanelType::LoginSelectionPanel);
    // The link's data has to outlast the clearing that throws out the old user.
    EXPECT_TRUE(ReaderWriter::HasData(Constant::UTM_DATA));
}

TEST(FirstLaunch, TheAppStartsWithoutTheCloudPlatform) {
    TestPhone phone;
    // Announced beforehand, since these errors belong to a start without the platform and must not
    // fail the test.
    for (const char* error : {"Could not resolve", "not ready for use", "FirebaseInitialiseTask"}) phone.Expect(error);
    FakeCloudPlatform::Use()->status = DependencyStatus::NotConfigured;
    phone.Launch();
    phone.WaitForButton("Continue with phone number");
    phone.SignIn();
    phone.WaitForText("Skip"); // by the settings that ship he gets his lesson
}

}
