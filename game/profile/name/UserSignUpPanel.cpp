/*
 * Offers a player two ways in: as a guest under a chosen name, or with a phone number. The guest's
 * way is the base screen's confirm and ends in Finish, which goes on to the launchpad. The phone's
 * way subscribes to OnRegistrationCompleted and starts the log-in; OnUserRegistered then completes
 * the sign-up, asks for a name first, or returns to the top panel after a failure. Show and
 * OnUserRegistered both drop that subscription.
 */
#include "game/profile/name/UserSignUpPanel.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/common/remoteconfig/FueExperienceData.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/onboarding/ui/OnBoardingOverlay.h"
#include "game/profile/name/PhoneSignIn.h"
#include "game/profile/name/UserNameSelectionPopup.h"
#include "game/profile/name/UserNameViewModel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"

namespace profile {

using authentication::UserService;
using onboarding::OnBoardingController;

namespace {

constexpr const char* Tag = "UserSignupPanel";
constexpr const char* SignUpOptions = "guest,otp";

// The setting is a key of the remote configuration, and its value is the address to open. The name
// serves only the click's report.
void OpenTerms(const char* name, const char* setting) {
    OnBoardingController::Instance()->onBoardingBi.SendTACClickEvent(name);
    UrlOpener::Open(GameServices::RemoteConfig().GetString(setting));
}

}

void UserSignUpPanel::Show() {
    // He may have come back from the number's screen; a saved name would then count as a sign-in.
    GlobalEvents::OnRegistrationCompleted->Remove(this, &UserSignUpPanel::OnUserRegistered);
    // The overlay may not exist, as when the panel is opened outside the log-in's own screens.
    if (auto overlay = OnBoardingController::Instance()->onBoardingOverlay) overlay->HideBlockerAndNext();
    // A player who isn't registered sees the button, and so does a registered guest. It is hidden
    // only from someone registered in another way.
    SetVisible(SignInButton, !UserService::IsRegisteredUser() || UserService::IsGuestUser());
    // The fallback is empty, so without typed text or a suggestion the field starts blank. The
    // last report below reads the field and has to come after this.
    Open(std::make_shared<UserNameLoginViewModel>(this), "");
    const auto& [trigger, triggerCta] = loginTriggerInfo;
    onBoardingBi.sendWelcomeScreenEvent(trigger, triggerCta);
    onBoardingBi.SendUsernamePopupOpen(trigger, triggerCta, SignUpOptions, userNameIF->Text(), true);
}

void UserSignUpPanel::Dress(const FueExperienceData& experience) {
    // Follows the same setting by which Open shows the upload button, so the title doesn't promise
    // an avatar that can't be chosen.
    SetText(chooseAvatarText,
            experience.GetProfilePictureUploadValue() ? "Choose a Username and Avatar" : "Choose a Username");
}

// ---- as a guest

void UserSignUpPanel::OnConfirmed() {
    SendOnboardingLoginTypeBi(StrellBiConstants::BI_CLICK, "play_as_guest", onboarding::OnBoardingBi::WELCOME_SCREEN,
                              loginTriggerInfo.triggerCta);
}

void UserSignUpPanel::SendOnboardingLoginTypeBi(const Text& eventType, const Text& eventValue, const Text& eventContext,
                                                const Text& reason) {
    // An empty reason is left out of the event, while the trigger and the options go in as they
    // are.
    OnBoardingController::Instance()->onBoardingBi.SendOnBoardingEvent(
        eventType, eventValue, eventContext,
        Merged(NonEmpty({{Str9, reason}}), {{Str3, loginTriggerInfo.trigger}, {Str4, SignUpOptions}}));
}

// Reached from DoneUpdatingUserName once the guest's name is saved. The panel leaves before the
// launchpad is started.
void UserSignUpPanel::Finish() {
    Leave();
    OnBoardingController::Instance()->ProceedToLaunchPad();
}

// ---- with his phone number

void UserSignUpPanel::ContinueWithSMS() {
    // Removing first keeps it to one subscription; otherwise a second tap on the button would make
    // OnUserRegistered run twice for one log-in.
    GlobalEvents::OnRegistrationCompleted->Remove(this, &UserSignUpPanel::OnUserRegistered);
    GlobalEvents::OnRegistrationCompleted->Add(this, &UserSignUpPanel::OnUserRegistered);
    BeginPhoneSignIn(loginTriggerInfo);
}

void UserSignUpPanel::OnUserRegistered(bool isSuccess) {
    CustomLogger::Log(Tag, "OnUserRegistered callback recvd.");
    GlobalEvents::OnRegistrationCompleted->Remove(this, &UserSignUpPanel::OnUserRegistered);
    // The log-in's screens and loaders go before the next step, whether it succeeded or not, so
    // they don't cover what is shown next.
    EndPhoneSignIn();
    // The subscription is already gone, and another tap on the button sets it up anew.
    if (!isSuccess) return PanelManager::ShowTopPanel();
    std::string name = UserService::GetUserName();
    // A name that contains "Player" isn't taken as the player's own choice: "Player123" leads to
    // the popup, as does an empty name, while "Maya" completes the sign-up at once.
    if (!name.empty() && !Contains(name, "Player")) return SignUpProcessCompleted();
    // The lambda captures nothing and adds a static function, so the popup can report its saved
    // name even when this panel no longer exists. Removing first avoids a double entry after
    // repeated sign-ins.
    auto listen = [](Ref<Panel>) {
        UserNameSelectionPopup::OnUsernameUpdate->Remove(&SignUpProcessCompleted);
        UserNameSelectionPopup::OnUsernameUpdate->Add(&SignUpProcessCompleted);
    };
    PanelManager::ShowContentPanel(PanelType::UserNameSelectionPopup, false, {}, PanelManager::LastSibling, listen,
                                   true);
}

// Runs straight from OnUserRegistered or later through OnUsernameUpdate. The listeners of
// UserSignUpCompleted are called before the launchpad is set up.
void UserSignUpPanel::SignUpProcessCompleted() {
    CustomLogger::Log(Tag, "SignUp Process Completed.");
    (*UserSignUpCompleted)();
    launchpad::MainMenuSceneManager::Instance()->InitializeAndShowLaunchpad();
}

void UserSignUpPanel::OnPrivacyClicked() { OpenTerms(GUIDELINES, RemoteConfig::PRIVACY_URL); }
void UserSignUpPanel::OnContestRulesClicked() { OpenTerms(CONTEST_RULES, RemoteConfig::CONTEST_RULES_URL); }
void UserSignUpPanel::OnLegalClicked() { OpenTerms(LEGAL, RemoteConfig::TERMS_CONDITIONS_URL); }

}
