/*
 * Checks the screens that ask a signed-in player for names, gender, date of birth and a user name.
 * The fixture signs in and opens the details panel, so a test starts there and fills it with the
 * helpers. From there Continue leads to the suggested user name and then to the launchpad, after
 * which the stored profile is read back from UserService.
 */
#include "engine/date/Now.h"
#include "game/onboarding/ui/UserAdditionalInfoPanel.h"
#include "game/profile/date/DateSelector.h"
#include "tests/game/onboarding/OnBoardingTest.h"

namespace onboarding {
namespace {

using authentication::UserService;

class ProfileScreens : public OnBoardingTest {
protected:
    ProfileScreens() {
        phone.LaunchSignedIn();
        // The tests wait for this same panel as the sign that onboarding is over; left open, it
        // could end that wait too early.
        PanelManager::HidePanel(PanelType::LaunchpadPanel);
        OnBoardingController::Instance()->ShowModule();
        phone.WaitForPanel(PanelType::UserAdditionalInfoPanel);
    }
    void EnterNames() {
        for (auto [field, name] : {std::pair("First name", "Maximiliane"), {"Last name", "Featherstonehaugh"}}) {
            Tap(LabelReading(field));
            phone.Type(name);
        }
    }
    void ChooseDate(std::optional<DateTime> date) {
        phone.Tap("Date of birth");
        phone.WaitForPanel(PanelType::DateSelectorPanel);
        // Without a date, Confirm takes whatever the selector opened with.
        if (date) PanelManager::LastShownPanel().As<profile::DateSelector>()->SetCurrentDate(*date);
        phone.Tap("Confirm");
        phone.WaitForPanel(PanelType::UserAdditionalInfoPanel);
    }
};

TEST_F(ProfileScreens, OnlyAnAdultWithBothNamesAndAGenderGoesOn) {
    ExpectUsable("details-empty");
    TapButton("Male");
    EXPECT_EQ(phone.CountCalls("userNameSuggestion"), 0u);
    EnterNames();
    // A birthday exactly eighteen years back is old enough; one day later makes the player a day
    // too young.
    DateTime eighteenToday = LocalNow().Date().AddYears(-18);
    ChooseDate(eighteenToday.AddDays(1));
    EXPECT_TRUE(phone.Shows("You must be at least 18 years old to register"));
    EXPECT_FALSE(ButtonReading("Continue")->interactable);
    ChooseDate(eighteenToday);
    EXPECT_TRUE(ButtonReading("Continue")->interactable);
    // The count was 0 with the gender alone; completing the details brings a single request,
    // although the date was chosen twice.
    EXPECT_EQ(phone.CountCalls("userNameSuggestion"), 1u);
}

TEST_F(ProfileScreens, WhoTakesTheSuggestedNameNeedsToTypeNoneAndCanLeaveHisDateAsItWas) {
    phone.Web().On("GET", "userNameSuggestion", {.status = 200, .body = R"({"userName": "ace"})"});
    EnterNames();
    TapButton("Female");
    ChooseDate({});
    phone.Tap("Date of birth");
    phone.WaitForPanel(PanelType::DateSelectorPanel);
    // Leaving the selector this way keeps the date confirmed before, so Continue still works.
    phone.PressBack();
    phone.WaitForPanel(PanelType::UserAdditionalInfoPanel);
    phone.Tap("Continue");
    phone.WaitForText("Suggested username");
    phone.Tap("Continue");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_EQ(UserService::GetUserName(), "ace");
}

TEST_F(ProfileScreens, TheProfileIsStoredOnlyUnderANameThatTheServerAccepts) {
    std::string oldName = UserService::GetUserName();
    phone.Web().On("GET", "userNameSuggestion", {.status = 200, .body = R"({"userName": "ace"})"});
    EnterNames();
    TapButton("Male");
    // The later tap wins: FEMALE is what is stored below.
    TapButton("Female");
    ChooseDate({});
    ExpectUsable("details-filled");
    phone.Tap("Continue");
    phone.WaitForText("Suggested username");
    ExpectUsable("name-free");
    PressBack();
    phone.Tap("Continue");

    // Typed behind the suggested "ace", which makes the field read "ace!?".
    phone.Type("!?");
    phone.Tap("Continue");
    phone.WaitForText("User name not available.");
    ExpectUsable("name-taken");
    EXPECT_FALSE(ButtonReading("Continue")->interactable);
    EXPECT_EQ(UserService::GetUserName(), oldName);

    // Erase works on the selected control, so the field is tapped first. Taking 2 characters off
    // "ace!?" leaves "ace".
    Tap(LabelReading("ace!?"));
    Erase(2);
    phone.Tap("Continue");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    auto user = UserService::RetrieveUser();
    EXPECT_EQ(user->userName, "ace");
    EXPECT_EQ(user->gender, "FEMALE");
    // No date was picked, so this is the one the selector opened with.
    EXPECT_EQ(user->GetDOB(), DateTime(2000, 1, 1));
}

}
}
