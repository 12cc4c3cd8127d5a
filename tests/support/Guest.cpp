/*
 * Takes a test phone to the lobby as a guest, and from there through an SMS sign-in.
 */
#include "tests/support/Guest.h"

#include "game/core/platform/FakeCloudPlatform.h"
#include "game/onboarding/controller/OnBoardingController.h"

using ui::PanelType;

void LaunchAsGuest(TestPhone& phone) {
    // Must be set before the launch, so that the app finds it when it starts.
    core::FakeCloudPlatform::Use()->settings.fetched["fue_experience"] =
        R"({"fue_experience": [{"guest_login_at_start": true, "existing_account_cta": "Switch"}]})";
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}

void SwitchToAccount(TestPhone& phone) {
    // Calls the controller itself instead of tapping a way to it.
    onboarding::OnBoardingController::Instance()->ContinueWithSMS("profile", "login");
    phone.EnterNumberAndCode();
    phone.Tap("Okay");
    phone.Run(2);
    phone.WaitForPanel(PanelType::LaunchpadPanel);
}
