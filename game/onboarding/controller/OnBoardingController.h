#pragma once

#include <memory>
#include <string>

#include "engine/event/Event.h"
#include "game/authentication/OnBoardingBi.h"
#include "game/common/lifetime/ModuleBase.h"
#include "game/onboarding/controller/UserData.h"
#include "game/onboarding/signin/IAuthenticationManager.h"
#include "game/ui/panel/PanelType.h"

namespace authentication {
struct UserRegistrationResponse;
}

namespace onboarding {

class OnBoardingOverlay;

/// Leads a player who isn't signed in, or may not play yet, through the log-in screens and hands them to the lobby.
class OnBoardingController : public ModuleBase<OnBoardingController>,
                             public authentication::IAuthenticationEventListener {
public:
    static constexpr const char* AppleUserIdKey = "AppleUserId";
    static constexpr const char* INCORRECT_CODE = "Incorrect code";
    static constexpr const char* CODE_SENDING = "Sending...";
    static constexpr const char* CODE_RESEND = "Resend";
    static constexpr const char* CODE_RESENT = "Code resent";
    static constexpr const char* CODE_VERIFYING = "Verifying...";
    static constexpr const char* TOO_SHORT = "TOO_SHORT";
    static constexpr const char* TOO_LONG = "TOO_LONG";
    static constexpr const char* INVALID_PHONE_NUMBER = "Invalid phone number";
    static constexpr const char* VALIDATION_ERROR = "Validation error. Retry";
    static constexpr const char* FORMAT = "format";
    static constexpr const char* ACCESS_CODE_SUCCESSFUL = "ACCESS CODE SUCCESSFUL";
    static constexpr const char* SOMETHING_WENT_WRONG = "Something went wrong";
    static constexpr const char* ACCESS_CODE_INVALID = "Access code invalid";
    static constexpr const char* ACCESS_CODE_ALREADY_USED = "Access code already used";
    static constexpr const char* ACCESS_CODE_NOT_READY = "Your access code doesn't let you in yet";
    static constexpr const char* ACCESS_CODE_WAITLIST_POPUP_TITLE = "GOOD THINGS TAKE TIME";
    static constexpr const char* ACCESS_CODE_WAITLIST_POPUP_DESCRIPTION =
        "We will notify you via SMS when we allow more players";
    static constexpr const char* CODE_EXPIRED = "Code expired. Send new code?";

    Event<bool> OnShowAppleLoginButton;
    /// It puts itself here when it starts; the screens are shown after that.
    Ref<OnBoardingOverlay> onBoardingOverlay;
    Ref<SceneObject> parentTransform;
    UserData userData;
    Text suggestedUserName;
    OnBoardingBi onBoardingBi;
    /// With the text of a phone verification that failed.
    Event<const std::string&> OnAuthFailed;
    /// A developer has skipped the code without typing a number.
    bool OnSkipButtonWithoutPhoneNumber = false;

    void ShowModule(const ModuleArgs& = {}) override;
    /// Ends the controller, too.
    void HideModule() override;
    void Load(std::function<void(bool)> OnComplete) override;

    /// Made when it is first needed.
    authentication::IAuthenticationManager& GetAuthenticationManager();

    void ContinueWithSMS(Text source, Text cta);
    void InitializeAuthClient(Ref<Component> component, std::function<void(bool)> onInitialized);
    void StartPhoneNumberVerification();
    void StartPhoneNumberVerificationWithoutOtp();
    void ResetAuthData() { GetAuthenticationManager().ResetAuthData(); }
    void SuggestUsername(const Text& firstName, const Text& lastName);
    /// Saves `userData` on the server.
    void UpdateUser(authentication::IAuthenticationManager::Callback onResponse);
    void ProceedToLaunchPad();
    void ShowAccessCodeInputPanel();
    void ShowPlayerAccessCodeStateStillWaitListed(const Text& accessCode);
    void OnPopupClosed(const Text& accessCode);
    StrParams GetCommonBiParams();
    void ResetUI();
    /// What the player reads about a failure of the cloud platform.
    static const char* DescribeAuthError(std::string_view errorMsg);

    void InitializeAppleLogin();
    void ShowAppleSignIn(bool show) { OnShowAppleLoginButton(show); }
    void CheckCredentialStatusForUserId(const std::string& appleUserId);
    void ContinueWithSignInWithApple();
    void SignInWithApple();
    void AttemptQuickLogin();
    void OnAppleUserLoggedIn(const AppleCredential& credential, const std::string& rawNonce);
    /// Throws for a length below 1.
    static std::string GenerateRandomString(int length);
    static std::string GenerateSHA256NonceFromRawNonce(const std::string& rawNonce);

    void OnAutoVerified(const std::string&) override {}
    void OnCodeSent(const Text& authType, const Text& phone) override;
    void OnCodeRead(const std::string& code) override;
    void OnAuthError(const std::string& errorMsg) override;
    void OnWrongCodeEntered(bool expired) override;
    void OnGenericValidationError(const std::exception& exception) override;
    void OnGenericValidationError(const std::string& errorMessage) override;
    void SendOtpOnPhoneError(const api::NetworkResponse& response) override;
    void OnLoginOrRegistrationComplete(const api::NetworkResponse& response) override;
    OnBoardingBi& GetOnBoardingBi() override { return onBoardingBi; }

    void OnFrame() override;

private:
    /// Shows a screen once the overlay has started.
    Routine Open(PanelType screen, bool hidePrevious, bool ignoreLoader);
    /// Gives the screen back to the player after a request that failed.
    void Unblock();
    void ShowMessage(const std::string& message, bool isButton = false);
    void RequestCodeAgain();
    void SignInAgain();
    void OnSignInFailed(int64_t code);
    /// False when the player must stay.
    bool PassGate(const authentication::UserRegistrationResponse* answer);
    void ForgetAppleUser();
    /// Logs the error's code after the text.
    AppleSignIn::OnError OnAppleError(const char* text);

    std::shared_ptr<authentication::IAuthenticationManager> authenticationManager_;
    std::shared_ptr<AppleSignIn> appleAuthManager_;
    bool beganAsGuest_ = false;
    Running opening_;
};

}
