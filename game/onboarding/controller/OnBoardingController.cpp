/*
 * Runs the log-in flow: it opens screens, asks the authentication manager for codes and sign-in,
 * and turns the answers into the next screen, a message or the launchpad. ShowModule opens the
 * first screen, ContinueWithSMS the number screen and OnCodeSent the code screen. The server's
 * answer arrives in OnLoginOrRegistrationComplete, which hands a failure to OnSignInFailed and
 * lets a success through PassGate to ProceedToLaunchPad. The handlers of code errors call Unblock
 * before they show a message, so the player can try again.
 */
#include "game/onboarding/controller/OnBoardingController.h"

#include "engine/text/Strings.h"
#include "game/api/GenericErrorParam.h"
#include "game/authentication/UserService.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/onboarding/bi/AccessCodeBi.h"
#include "game/onboarding/signin/AuthenticationManager.h"
#include "game/onboarding/ui/NumberInputPanel.h"
#include "game/onboarding/ui/OTPPanel.h"
#include "game/onboarding/ui/OnBoardingOverlay.h"
#include "game/onboarding/util/CountryCodeInfoUtil.h"
#include "game/onboarding/util/OnBoardingUtil.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace onboarding {

namespace {

using api::NetworkResponse;
using authentication::UserService;

constexpr const char* Tag = "Onboarding";

/// None while another screen is on top.
Ref<OTPPanel> ShownCodeScreen() { return PanelManager::LastShownPanel().As<OTPPanel>(); }

/// What the player reads about a code that the server wouldn't send; empty when the answer doesn't tell.
std::string DescribeRefusal(const NetworkResponse& response) {
    // Zero stands for no answer at all. The caller then offers a retry.
    if (response.responseCode == 0) return "";
    api::GenericErrorParam body;
    // A body that can't be read is reported but doesn't end the function, so the response code
    // still decides what is returned.
    if (!TryReadJson(response.data, body))
        FirebaseManager::Instance()->SendNonFatalException(
            std::runtime_error("NonFatal : Parsing error \n" + response.data));
    // The wording is looked up under the server's error code, with the server's own detail passed
    // along.
    if (response.responseCode == 400)
        return RemoteConfig::OnboardingErrorCustomMessages->Get(body.errorCode, body.detail);
    // A refusal can come with a 200 too, and then its detail is what the player reads.
    return response.responseCode == 200 ? body.detail : "";
}

}

// ---- the module

void OnBoardingController::ShowModule(const ModuleArgs&) {
    // A new manager for each showing. It replaces one that GetAuthenticationManager may have made
    // earlier.
    authenticationManager_ = std::make_shared<authentication::AuthenticationManager>(this);
    PanelManager::ClearStack();
    bool mayPlay = UserService::MayPlay();
    StartRoutine(opening_,
                 Open(mayPlay ? PanelType::UserAdditionalInfoPanel : PanelType::LoginSelectionPanel, false, false));
}

void OnBoardingController::HideModule() {
    OnBoardingUtil::UnloadPanels();
    Destroy(&Owner());
}

void OnBoardingController::Load(std::function<void(bool)> OnComplete) {
    PanelManager::LoadPanels(std::move(OnComplete), {},
                             {PanelType::OnBoardingOverlay, PanelType::LoginSelectionPanel, PanelType::NumberInputPanel,
                              PanelType::OTPPanel});
}

// Shows the overlay first and then the screen, and ends once the panel manager has that screen.
// Its callers keep it in opening_, so the whole wait counts as opening.
Routine OnBoardingController::Open(PanelType screen, bool hidePrevious, bool ignoreLoader) {
    if (!onBoardingOverlay) {
        PanelManager::LoadPanels(nullptr, {}, {PanelType::OnBoardingOverlay});
        // Nothing in this routine sets onBoardingOverlay. It waits until that is done from
        // outside.
        co_await Until([this] { return static_cast<bool>(onBoardingOverlay); });
    }
    onBoardingOverlay->Show();
    PanelManager::ShowContentPanel(screen, hidePrevious, {}, PanelManager::LastSibling, nullptr, ignoreLoader);
    if (PanelManager::CheckAvailability(screen)) co_return;
    co_await Until([screen] { return PanelManager::CheckAvailability(screen); });
}

authentication::IAuthenticationManager& OnBoardingController::GetAuthenticationManager() {
    // Made on demand for a caller that comes before ShowModule. As ShowModule replaces the
    // manager, don't keep the reference for later.
    if (!authenticationManager_) authenticationManager_ = std::make_shared<authentication::AuthenticationManager>(this);
    return *authenticationManager_;
}

void OnBoardingController::ProceedToLaunchPad() {
    CustomLogger::Log(Tag, "OnBoardingController ProceedToLaunchPad");
    LogUtil::Instance()->SendLog("OnboardingController::User Logged In");
    // The screens stay until the player's data has come, and nothing on them may start a second sign-in.
    LoadingScreen::ShowSpinner();
    // The launchpad calls HideModule back, and that call removes the panels and this object.
    launchpad::MainMenuSceneManager::Instance()->InitializeAndShowLaunchpad(
        WhileAlive(this, &OnBoardingController::HideModule));
}

// ---- what the screens ask for

void OnBoardingController::ContinueWithSMS(Text source, Text cta) {
    // A tap while a screen is still opening is ignored, so two quick taps can't open the number
    // screen twice.
    if (opening_) return;
    // Noted before the sign-in, which may change the answer. OnLoginOrRegistrationComplete needs
    // to know how the player began.
    beganAsGuest_ = UserService::IsGuestUser();
    triggerSource = std::move(source);
    triggerCta = std::move(cta);
    GetAuthenticationManager().SetupAuthenticationClient();
    // Started while the number screen opens. With no callback given, the screen doesn't wait for
    // the client.
    InitializeAuthClient({}, nullptr);
    StartRoutine(opening_, Open(PanelType::NumberInputPanel, true, true));
}

void OnBoardingController::InitializeAuthClient(Ref<Component> component, std::function<void(bool)> onInitialized) {
    // Without a component of the caller's, the controller itself is passed.
    GetAuthenticationManager().InitializeAuthClient(component ? component : Ref<Component>(this),
                                                    std::move(onInitialized));
}

void OnBoardingController::StartPhoneNumberVerification() {
    auto& manager = GetAuthenticationManager();
    // Sent before the request, so the click is reported even if no code ever comes.
    onBoardingBi.SendGetOtpClickEvent(manager.GetOtpServiceName(), userData.countryCode, userData.GetfullPhoneNumber(),
                                      triggerSource, triggerCta, OnBoardingBi::OTP);
    manager.StartPhoneNumberVerification(userData.GetfullPhoneNumber(), userData.isoCode, userData.languageCode);
}

void OnBoardingController::StartPhoneNumberVerificationWithoutOtp() {
    // OnLoginOrRegistrationComplete hides it again, whether the sign-in succeeds or not.
    LoadingScreen::ShowSpinner();
    GetAuthenticationManager().StartPhoneNumberVerificationWithoutOtp(userData.GetfullPhoneNumber(), userData.isoCode,
                                                                      userData.languageCode);
}

void OnBoardingController::SuggestUsername(const Text& firstName, const Text& lastName) {
    // The name arrives later in suggestedUserName. If the controller has gone by then, the answer
    // is dropped.
    GetAuthenticationManager().UserNameSuggestion(
        UserService::GetUserId(), firstName, lastName,
        WhileAlive(this, [this](const std::string& userName) { suggestedUserName = userName; }));
}

void OnBoardingController::UpdateUser(authentication::IAuthenticationManager::Callback onResponse) {
    // A copy: what the server refuses must not stay in the stored user.
    auto stored = UserService::RetrieveAppUser();
    authentication::AppUser appUser = stored ? *stored : authentication::AppUser();
    // Copying AppUser copies only the pointer to its user, so the user needs a copy of its own.
    // Without it, the changes below would reach the stored one. If nothing is stored, both start
    // empty.
    appUser.user = std::make_shared<authentication::User>(appUser.user ? *appUser.user : authentication::User());
    authentication::User& user = *appUser.user;
    user.userName = userData.userName;
    user.firstName = userData.firstName;
    user.lastName = userData.lastName;
    // The names above are overwritten in any case. Gender and birth date change only if the player
    // gave them, so stored values survive a form without them.
    if (userData.gender) user.gender = EnumName(*userData.gender);
    if (userData.birthdate) user.UpdateDOB(*userData.birthdate);
    GetAuthenticationManager().UpdateUser(UserService::GetUserId(), appUser, std::move(onResponse));
}

void OnBoardingController::ShowAccessCodeInputPanel() {
    PanelManager::ShowContentPanel(PanelType::AccessCodeInputPanel);
}

void OnBoardingController::ShowPlayerAccessCodeStateStillWaitListed(const Text& accessCode) {
    // Brings back the log-in choice first, so that it is the screen beneath the popup.
    OnPopupClosed(accessCode);
    PopUp::WhenFree([] {
        CommonPopUps::ShowGenericPopup(ACCESS_CODE_WAITLIST_POPUP_TITLE, ACCESS_CODE_WAITLIST_POPUP_DESCRIPTION,
                                       std::string("Okay"));
    });
}

void OnBoardingController::OnPopupClosed(const Text& accessCode) {
    PanelManager::ShowContentPanel(PanelType::LoginSelectionPanel);
    AccessCodeBi().SendClickAgainBi(accessCode, AccessCodeBi::OKAY, AccessCodeBi::WAITLIST);
}

// Serves the events that report failures. The values are read at each call, because the player may
// choose another country between two attempts.
StrParams OnBoardingController::GetCommonBiParams() {
    return {{Str3, triggerSource},
            {Str4, OnBoardingBi::OTP},
            {Str5, userData.countryCode.Str()},
            {Str6, GetAuthenticationManager().GetOtpServiceName()},
            {Str9, triggerCta}};
}

void OnBoardingController::ResetUI() {
    // Asked for by type and not as the top panel, since the code screen may cover it by now.
    if (auto panel = PanelManager::GetRegisteredPanel<NumberInputPanel>(PanelType::NumberInputPanel))
        panel->OnLoginCallCompleted(false);
}

// ---- the code

void OnBoardingController::OnCodeSent(const Text&, const Text& phone) {
    // Takes the news only for the number that is entered now. With "+4930123" entered, "30123"
    // passes because the country code may be left out, while "30124" is dropped as the answer to
    // an earlier number.
    if (phone.IsNone() || !userData.GetfullPhoneNumber()->ends_with(phone.Str())) return;
    PanelManager::ShowContentPanel<OTPPanel>(PanelType::OTPPanel, true, parentTransform, PanelManager::LastSibling,
                                             [](Ref<OTPPanel> panel) { panel->OnCodeSent(); });
}

void OnBoardingController::OnCodeRead(const std::string& code) {
    // The code may be read before OnCodeSent has shown the screen, so the screen is made if it
    // isn't there yet.
    if (auto panel = PanelManager::GetOrInstantiatePanel<OTPPanel>(PanelType::OTPPanel, parentTransform))
        panel->OnOTPReceived(code);
}

// Gives the player back his controls after a failed request. It lifts the overlay's blocker and
// then does what the top screen needs: the code screen is told of the failure, and the log-in
// choice gets its Apple button back.
void OnBoardingController::Unblock() {
    Ref<OTPPanel> codeScreen = ShownCodeScreen();
    // The code screen has its own button, and the log-in choice needs none.
    bool usesOverlayButton = PanelManager::TopPanel() == PanelType::NumberInputPanel;
    if (onBoardingOverlay) onBoardingOverlay->UpdateBlockerAndNext(false, usesOverlayButton);
    if (codeScreen) codeScreen->OnRequestFailed();
    if (PanelManager::TopPanel() == PanelType::LoginSelectionPanel) ShowAppleSignIn(true);
}

void OnBoardingController::ShowMessage(const std::string& message, bool isButton) {
    if (onBoardingOverlay) onBoardingOverlay->ShowMessage(message, isButton);
}

const char* OnBoardingController::DescribeAuthError(std::string_view errorMsg) {
    // One of the three marks anywhere in the text is enough to blame the number. A text with none
    // of them gets the general wording.
    bool isBadNumber = Contains(errorMsg, TOO_SHORT) || Contains(errorMsg, TOO_LONG) || Contains(errorMsg, FORMAT);
    return isBadNumber ? INVALID_PHONE_NUMBER : VALIDATION_ERROR;
}

void OnBoardingController::OnAuthError(const std::string& errorMsg) {
    CustomLogger::Log("  OnAuthError:: " + errorMsg);
    onBoardingBi.SendOTPVerificationFailedEvent(errorMsg, GetCommonBiParams());
    Unblock();
    ShowMessage(DescribeAuthError(errorMsg));
    // Raised last, so listeners find the controls free and the message already shown.
    OnAuthFailed(errorMsg);
}

void OnBoardingController::OnWrongCodeEntered(bool expired) {
    Unblock();
    std::string reason = expired ? CODE_EXPIRED : INCORRECT_CODE;
    OnAuthFailed(reason);
    onBoardingBi.SendErrorInOTPEvent(reason, GetCommonBiParams());
    // An expired code makes the message a button; a wrong one leaves it as plain text.
    ShowMessage(reason, expired);
}

void OnBoardingController::OnGenericValidationError(const std::exception& exception) {
    OnGenericValidationError(std::string(exception.what()));
}

// The error's own text is neither shown nor logged here. The player reads the general wording.
void OnBoardingController::OnGenericValidationError(const std::string&) {
    Unblock();
    ShowMessage(VALIDATION_ERROR);
}

// A text from the server goes to the overlay. Without one, code 0 leads to the offer to retry, and
// another code, such as 500, to the general popup.
void OnBoardingController::SendOtpOnPhoneError(const NetworkResponse& response) {
    Unblock();
    std::string message = DescribeRefusal(response);
    if (!message.empty()) return ShowMessage(message);
    if (response.responseCode == 0)
        return CommonPopUps::AskToRetry(WhileAlive(this, &OnBoardingController::RequestCodeAgain));
    PopUp::WhenFree([] { CommonPopUps::ShowSomethingWentWrong(); });
}

void OnBoardingController::RequestCodeAgain() {
    // Looks at the screen anew, since the player may have moved on before he agreed to retry. The
    // code screen sends again, the number screen continues as if pressed, and elsewhere nothing
    // happens.
    if (Ref<OTPPanel> codeScreen = ShownCodeScreen()) return codeScreen->ResendCode();
    if (PanelManager::TopPanel() == PanelType::NumberInputPanel) PanelManager::LastShownPanel()->OnContinue();
}

// ---- the server's answer

void OnBoardingController::OnLoginOrRegistrationComplete(const NetworkResponse& response) {
    CustomLogger::Log(Tag, "OnBoardingController OnLoginRegistrationComplete");
    // Blocker and button both go, as a success leaves this screen. After a failure OnSignInFailed
    // sees to the controls.
    if (onBoardingOverlay) onBoardingOverlay->UpdateBlockerAndNext(false, false);
    LoadingScreen::HideSpinner();
    if (!response.isSuccess) return OnSignInFailed(response.responseCode);

    auto& manager = GetAuthenticationManager();
    onBoardingBi.SendOTPVerifiedEvent(
        manager.GetOtpServiceName(), triggerSource, triggerCta,
        CountryCodeInfoUtil::GetCountryCode(manager.GetUserRegistrationRequest().countryIsoCode));

    std::shared_ptr<authentication::UserRegistrationResponse> answer;
    // An unreadable answer counts as none, and PassGate then asks for an access code instead of
    // letting the player through.
    if (!TryReadJson(response.data, answer)) answer = nullptr;
    // OnSkipButtonWithoutPhoneNumber goes past the gate altogether, whatever the answer says.
    if (!OnSkipButtonWithoutPhoneNumber && !PassGate(answer.get())) return;
    // The screen on which a guest began asks for his name, once it hears of the registration.
    if (beganAsGuest_ && UserService::GetUserName().empty()) return;
    ProceedToLaunchPad();
}

// Tells whether the player may go on, and otherwise shows what fits the state of his access code.
// A player without a code is asked for one.
bool OnBoardingController::PassGate(const authentication::UserRegistrationResponse* answer) {
    // One of the three is enough: with the flag on and allowGameplay false, a whitelisted user
    // still passes.
    if (answer && (!answer->accessCodeFeatureFlag || answer->allowGameplay || answer->whitelistedUser)) return true;
    if (!answer || !answer->userAccessCodeDto) {
        ShowAccessCodeInputPanel();
        return false;
    }
    const UserAccessCodeDto& code = *answer->userAccessCodeDto;
    if (code.State == AccessCodeState::USED) {
        // The use is saved in either case, but the gate opens only for a user who has a name.
        UserService::SaveUserUsedAccessCode();
        return !UserService::GetUserName().empty();
    }
    // A waitlisted code leads back to the log-in choice with a popup. Other states leave the
    // screen as it is and show a message.
    if (code.State == AccessCodeState::WAITLIST)
        ShowPlayerAccessCodeStateStillWaitListed(code.AccessCode);
    else
        ShowMessage(ACCESS_CODE_NOT_READY);
    return false;
}

void OnBoardingController::OnSignInFailed(int64_t code) {
    CustomLogger::Log(fmt::format("OnLoginOrRegistrationComplete FAIL {}", code));
    ResetUI();
    // A 401 is the code screen's business only while that screen is on top. Elsewhere it just
    // unblocks, like the other failures.
    if (Ref<OTPPanel> codeScreen = ShownCodeScreen(); codeScreen && code == 401)
        codeScreen->OnIncorrectCodeEntered();
    else
        Unblock();

    // Code 0 means no answer, so the same sign-in may be tried again. Other codes, such as 403,
    // are explained by ShowSignInRefused, and what remains below is the 401 for a wrong code.
    if (code == 0) return CommonPopUps::AskToRetry(WhileAlive(this, &OnBoardingController::SignInAgain));
    if (code != 401) return OnBoardingUtil::ShowSignInRefused(code);
    onBoardingBi.SendErrorInOTPEvent(INCORRECT_CODE, GetCommonBiParams());
    ShowMessage(INCORRECT_CODE);
}

void OnBoardingController::SignInAgain() {
    // Continues with the code still on the screen. If the player has left that screen, the retry
    // does nothing.
    if (Ref<OTPPanel> codeScreen = ShownCodeScreen()) codeScreen->OnContinue();
}

}
