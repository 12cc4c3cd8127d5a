/*
 * Tests the gate that asks a new player for an invite code after the phone code. The fixture
 * reaches it in two ways: it makes the simulated backend invite-only and walks through the
 * screens, or it replaces the sign-in answer with one that carries a chosen code state. The tests
 * then type codes or replace the answer to the code check, and look at the panel, the texts and
 * whether the code counts as used.
 */
#include "game/backend/Backend.h"
#include "game/backend/users/InviteCodes.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/startup/StartupHooks.h"
#include "game/onboarding/signin/UserRegistrationResponse.h"
#include "tests/game/onboarding/OnBoardingTest.h"

namespace onboarding {
namespace {

using authentication::UserService;
using testing::Contains;
using testing::HasSubstr;

class InviteCode : public OnBoardingTest {
protected:
    void OpenInviteScreen() {
        // The rule has to stand before the phone code is typed, because that sign-in decides
        // whether the invite screen follows.
        phone.Server()([](backend::Backend& server) { server.GetRules().inviteOnly = true; });
        OpenCodeScreen();
        phone.Type(SentCode());
        phone.WaitForPanel(PanelType::AccessCodeInputPanel);
    }
    /// The sign-in says that the gate is on, and that the player has a code in this state.
    void SignInWithCodeThatIs(AccessCodeState state) {
        OpenCodeScreen();
        authentication::UserRegistrationResponse answer{.appUser = std::make_shared<authentication::AppUser>(),
                                                        .jwtToken = "token",
                                                        .userAccessCodeDto = UserAccessCodeDto{.State = state},
                                                        .accessCodeFeatureFlag = true};
        answer.appUser->user->id = "9";
        // The answer must be in place before the code is typed, since its last digit sends the
        // request.
        phone.Web().On("POST", "/user-management/users?", {.status = 200, .body = WriteJson(answer)});
        phone.Type(SentCode());
        // No panel is awaited here because the state decides which one the player ends on.
        phone.Run(0.5);
    }
};

TEST_F(InviteCode, AGoodOneAfterABadOneLetsThePlayerInForGood) {
    OpenInviteScreen();
    ExpectUsable("invite-empty");
    phone.Type("NOPE00");
    phone.WaitForText("Access code invalid");
    ExpectUsable("invite-invalid");

    std::string code =
        phone.Server()([](backend::Backend& server) { return server.Get<backend::InviteCodes>().Issue(); });
    // The refused code still fills the entry: a tap on its N returns to it, and six erasures clear
    // NOPE00.
    Tap(LabelReading("N"));
    Erase(6);
    phone.Type(code);
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_THAT(analytics->Sent(), Contains(HasSubstr("str_field1=try_again")));
    EXPECT_FALSE(phone.App().Logged(code));
    // A second start must lead to the lobby without asking for the code again.
    phone.Restart();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

TEST_F(InviteCode, APlayerWhoIsInCannotGoBackWhileHisDataIsOnItsWay) {
    OpenInviteScreen();
    std::function<void(int64_t)> answer;
    // The hook keeps the callback instead of answering, which holds the player between the
    // accepted code and the lobby until the test calls it.
    splash::StartupHooks::FetchUserXpSummary = [&](std::function<void(int64_t)> onAnswer) { answer = onAnswer; };
    phone.Web().On("POST", "validateAccessCode", {.status = 200, .body = R"({"state": "USED"})"});
    phone.Type("ABC123");
    phone.Run(1);
    PressBack();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::AccessCodeInputPanel);
    // Shows that the accepted code has started the fetch; calling an empty function would throw.
    ASSERT_TRUE(answer);
    answer(200);
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Tap("Contests");
}

TEST_F(InviteCode, NoAnswerLeavesThePlayerWaiting) {
    phone.Expect("Response data is null");
    OpenInviteScreen();
    phone.Type("ABC123");
    struct Case {
        WebResponse answer;
        const char* shown;
    };
    // A known error code has its own text, a disabled feature shows the server's detail, and an
    // unknown code or a body that is no JSON gets the general text. Status 200 alone is not enough
    // either: the state decides.
    for (const Case& one :
         {Case{{.status = 400, .body = R"({"errorCode": "code_already_used"})"}, "Access code already used"},
          Case{{.status = 400, .body = R"({"errorCode": "access_code_feature_disabled", "detail": "Shut"})"}, "Shut"},
          Case{{.status = 400, .body = R"({"errorCode": "other"})"}, "Something went wrong"},
          Case{{.status = 502, .body = "<html>"}, "Something went wrong"},
          Case{{.status = 200, .body = R"({"state": "ACTIVE"})"}, "Something went wrong"},
          Case{{.status = 200, .body = R"({"state": 3})"}, "GOOD THINGS TAKE TIME"}}) {
        phone.Web().On("POST", "validateAccessCode", one.answer);
        phone.Tap("Submit");
        phone.Run(0.5);
        EXPECT_TRUE(phone.Shows(one.shown)) << one.answer.body;
    }
    // Neither the refusals nor the two answers with status 200 may count as a used code.
    EXPECT_FALSE(UserService::IsUserUsedAccessCode());
}

TEST_F(InviteCode, WhoHasEnteredManyWrongOnesReadsThatHeHasToWait) {
    OpenInviteScreen();
    phone.Type("NOPE00");
    phone.WaitForText("Access code invalid");
    // With the first try this makes eleven, and the pause lets each answer arrive before the next
    // tap.
    for (int times = 0; times < 10; ++times) phone.Tap("Submit"), phone.Run(0.5);
    phone.WaitForText("Too many wrong codes. Please try again in a few minutes.");
    ExpectUsable("invite-wait");
}

TEST_F(InviteCode, APlayerOnTheWaitlistIsToldSoOverTheWelcome) {
    SignInWithCodeThatIs(AccessCodeState::WAITLIST);
    ExpectNoScreenFaults("waitlist");
    // The notice must close and leave a welcome screen that still works.
    phone.Tap("Okay");
    phone.Tap("Continue with phone number");
    phone.WaitForPanel(PanelType::NumberInputPanel);
}

TEST_F(InviteCode, ACodeThatIsNotUsedYetKeepsThePlayerWhereHeIs) {
    SignInWithCodeThatIs(AccessCodeState::AVAILABLE);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::OTPPanel);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("access code")));
}

TEST_F(InviteCode, WhoHasNoneLeavesThePhoneToOneWhoMayPlay) {
    constexpr const char* Invited = "2025550177";
    phone.LaunchSignedIn(Invited);
    std::string id = UserService::GetUserId();
    // The whitelist goes by user id, which is known only once this player has signed in; hence the
    // first launch.
    phone.Server()([&](backend::Backend& server) { server.GetRules().whitelisted = {id}; });
    phone.Kill({});
    OpenInviteScreen();
    phone.Restart();
    phone.SignIn(Invited);
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    // The character on show must belong to the invited player, not to the one who was stopped at
    // the gate before him.
    EXPECT_EQ(character::CharacterModelInfo::Instance()->Revealed().at(0)->userId, id);
}

TEST_F(InviteCode, AUsedCodeCountsAlsoForAPlayerWhoHasNoNameYet) {
    SignInWithCodeThatIs(AccessCodeState::USED);
    // The answer sets only an id for the user, so he stays on this panel, yet his code is already
    // recorded as used.
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::OTPPanel);
    EXPECT_TRUE(UserService::IsUserUsedAccessCode());
}

}
}
