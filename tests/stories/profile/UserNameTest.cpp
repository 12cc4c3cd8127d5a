/*
 * Takes players through the choice of a user name: a new player after signing in, a guest who
 * signs in from his profile, and a guest on the sign-up panel. A name is typed into the screen
 * that is on top, confirmed, and then compared with the account on the server. Refused names, a
 * lost network and a restart come in between, and the player must still be able to go on from
 * there.
 */
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/profile/name/UserNameSelectionPopup.h"
#include "game/profile/name/UserSignUpPanel.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopUp.h"
#include "tests/stories/profile/ProfileTest.h"

namespace profile {
namespace {

class UserName : public ProfileTest {
protected:
    // The other rules of the back end keep their defaults.
    UserName() : ProfileTest({.asksForUserName = true}) {}

    // Waiting for the button comes first, because the panel shown last is taken to be a name
    // screen. The field is emptied so that neither a suggestion nor a refused name mixes with what
    // is typed.
    void Confirm(const std::string& name, const char* button) {
        phone.WaitForButton(button);
        Ref<InputField> field = PanelManager::LastShownPanel().As<UserNameScreen>()->userNameIF;
        field->SetText("");
        phone.Type(name);
        phone.Tap(button);
    }
    // Makes a new account on the server with each call, so the name it returns is taken.
    std::string NameOfAnother() {
        return phone.Server()(
            [](backend::Backend& server) { return server.Get<backend::Accounts>().Make().User().userName.Str(); });
    }
    // The setting must be there before the launch, because the guest is logged in during the
    // start. The helper returns void since ASSERT_TRUE needs that.
    void LaunchAsGuest() {
        FakeCloudPlatform::Use()->settings.fetched["fue_experience"] =
            R"({"fue_experience": [{"guest_login_at_start": true, "profile_picture_upload": true, "username_confirm_text": "Confirm"}]})";
        phone.Launch();
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        ASSERT_TRUE(UserService::IsGuestUser());
    }
    void OpenSignUp() {
        PanelManager::ShowContentPanel<UserSignUpPanel>(
            PanelType::UserSignUpPanel, false, {}, PanelManager::LastSibling,
            [](Ref<UserSignUpPanel> panel) { panel->SetLoginTriggerInfo({"launchpad_view", "post practice match"}); });
        phone.WaitForPanel(PanelType::UserSignUpPanel);
    }
};

TEST_F(UserName, ANewPlayerIsAskedUntilHeHasOneThatIsFreeAlsoAfterARestart) {
    phone.Launch();
    phone.SignIn();
    phone.WaitForText("Suggested Username");
    // The back key may not close the question; Confirm below still needs the screen.
    phone.PressBack();
    ExpectNoScreenFaults("name-suggested");
    Confirm("", "Confirm");
    phone.WaitForText("Please enter User Name");
    phone.Run(4);
    Confirm(NameOfAnother(), "Confirm");
    phone.WaitForText("User name not available.");
    ExpectNoScreenFaults("name-refused");
    // Neither the empty name nor the taken one may reach the app's own user.
    EXPECT_EQ(UserService::GetUserName(), "");
    PanelManager::LastShownPanel().As<UserNameScreen>()->userNameIF->SetText(UserService::GetSuggestedUserName());
    EXPECT_TRUE(phone.Shows("Suggested Username"));
    // With an empty list the refusal gives no reason that could be shown at the field, so a popup
    // is expected instead.
    Answer("PATCH", "/users/", 400, R"({"invalidParams": []})");
    phone.Tap("Confirm");
    phone.WaitFor("a popup", &PopUp::IsPopUpShowing);

    phone.Restart();
    // Of these 21 characters the first 20 reach the server; the x at the end is cut off.
    Confirm("abcdefghij0123456789x", "Confirm");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_EQ(OnServer().userName, "abcdefghij0123456789");
    EXPECT_EQ(Self().isNew, true);
    phone.WaitForButton("Profile");
}

TEST_F(UserName, WithoutANetworkHeKeepsWhatHeTypedAndGoesOnWhenItIsBack) {
    phone.Launch();
    phone.SignIn();
    phone.WaitForText("Suggested Username");
    phone.SetOffline(true);
    Confirm("Ace", "Confirm");
    phone.WaitFor("a popup", &PopUp::IsPopUpShowing);
    phone.Run(20);
    phone.PressBack();
    phone.SetOffline(false);
    phone.Run(10);
    // The name is not typed again, so "Ace" on the server shows that the field has kept it while
    // the network was away.
    Vec2 confirm = phone.WaitForButton("Confirm");
    phone.TapWithTwoFingers(confirm, confirm);
    phone.WaitForButton("Profile");
    phone.Run(2);
    EXPECT_EQ(OnServer().userName, "Ace");
    EXPECT_TRUE(phone.Shows("Ace"));
    EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("LaunchpadPanel"));
}

TEST_F(UserName, AGuestSignsInFromHisProfileAndMayBackOutFirst) {
    LaunchAsGuest();
    OpenProfile();
    EXPECT_FALSE(phone.Shows("Complete your profile"));
    ExpectNoScreenFaults("profile-guest");
    phone.Tap("Log in to keep your progress");
    phone.WaitForPanel(PanelType::NumberInputPanel);
    phone.PressBack();
    // The guest gets the same name in the app and on the server, so that a leftover of it on the
    // page could be noticed after the sign-in.
    Self().userName = "Player123";
    phone.Server()([id = Self().id](backend::Backend& server) {
        server.Get<backend::Accounts>().Find(id.Str())->User().userName = "Player123";
    });
    phone.Tap("Log in to keep your progress");
    phone.EnterNumberAndCode();
    phone.WaitForText("Suggested Username");
    phone.Run(3);
    PanelManager::GetRegisteredPanel<UserNameScreen>(PanelType::UserNameSelectionPopup)->userNameIF->SetText("Ace");
    phone.Tap("Confirm");
    phone.WaitForButton("Edit profile");
    EXPECT_EQ(Page().userNameText->text, "@Ace");
    EXPECT_FALSE(phone.Shows("Player123"));
    EXPECT_FALSE(phone.Shows("Log in to keep your progress"));
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Profile);
}

TEST_F(UserName, TheSignUpPanelStaysAfterARefusedNameAndEndsInTheLobby) {
    LaunchAsGuest();
    OpenSignUp();
    phone.Tap("Sign in with phone number");
    phone.WaitForPanel(PanelType::NumberInputPanel);
    phone.PressBack();
    // The back key has closed the number screen, so the sign-up panel must be on top again for the
    // name to be typed there.
    Confirm(NameOfAnother(), "Play as guest");
    phone.WaitForText("User name not available.");
    ExpectNoScreenFaults("sign-up");
    Confirm("Ace", "Play as guest");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.WaitForButton("Profile");
    EXPECT_EQ(OnServer().userName, "Ace");

    int completed = 0;
    // Listening starts after the guest has been let in under his name, so the one event counted
    // below belongs to the sign-in.
    auto listening = UserSignUpPanel::UserSignUpCompleted->Add([&] { ++completed; });
    OpenSignUp();
    phone.Tap("Sign in with phone number");
    phone.EnterNumberAndCode();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.WaitForButton("Profile");
    EXPECT_FALSE(UserService::IsGuestUser());
    EXPECT_EQ(completed, 1);
}

}
}
