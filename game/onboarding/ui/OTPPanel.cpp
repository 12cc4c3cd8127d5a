/*
 * Collects the code through CodeBoxes and submits it once it is complete, whether typed or found
 * on the clipboard. VerifyOTPCode guards that path and OnContinue sends the code, remembering it
 * in currentInput_ so that a repeat is refused without a request. Resending is a second cycle:
 * ResendCode sets hasResentCode_, OnCodeSent consumes it and starts the wait, and Show then leaves
 * message and wait alone. The panel's own buttons and result line are optional, with the overlay
 * standing in for them.
 */
#include "game/onboarding/ui/OTPPanel.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiConstants.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/OptionalParts.h"

namespace onboarding {

void OTPPanel::OnCreated() {
    delayForResent_ = GameServices::RemoteConfig().GetInt(RemoteConfig::SMS_RESEND_DURATION);
    Panel::OnCreated();
    codeBoxes->OnEdited.Add(this, &OTPPanel::OnInputValueChanged);
}

void OTPPanel::Show() {
    // A resent code shows the screen again without having hidden it.
    StopListening();
    OnBoardingController& controller = Controller();
    controller.OnAuthFailed.Add(this, &OTPPanel::OnAuthFailed);
    Overlay().OnTextButtonPressed.Add(this, &OTPPanel::ResendCode);
    RegisterBackButtonListener();
    isListening_ = true;

    otpSentForVerification_ = false;
    // Forgetting the last submission lets the same digits be sent again for a new code.
    currentInput_.clear();
    codeBoxes->Reset();
    Owner().SetActive(true);
    // Lowers the blocker that OnContinue raised, and leaves the overlay's Continue button as it
    // is.
    Overlay().UpdateBlockerAndNext(false, false);
    phoneNumber->text = controller.userData.GetfullPhoneNumber();
    controller.onBoardingBi.SendOnBoardingEvent(BiConstants::VIEW_OPEN, OnBoardingBi::OTP_VIEW, {},
                                                controller.GetCommonBiParams());
    SetVisible(continueButton, true);
    SetContinueInteractability(false);
    StartRoutine(FocusSoon());
    // A running wait means that OnCodeSent has just announced a resent code; going on would wipe
    // its message and offer the next resend too early.
    if (resendRoutine_) return;
    SetText(resultsText, "");
    ShowResendButton();
}

Routine OTPPanel::FocusSoon() {
    co_await NextFrame();
    codeBoxes->OnSelectedField();
}

void OTPPanel::Hide() {
    StopListening();
    // With the wait and the pending flag gone, the next showing offers a resend at once, and a
    // late confirmation is ignored.
    resendRoutine_.Stop();
    hasResentCode_ = false;
    Owner().SetActive(false);
    Controller().onBoardingBi.SendOnBoardingEvent(BiConstants::CLICK, BiConstants::BACK, OnBoardingBi::OTP_VIEW,
                                                  Controller().GetCommonBiParams());
    BiOtpViewChange();
}

void OTPPanel::StopListening() {
    // The flag makes repeated calls harmless, so both Show and Hide can make them. Without this,
    // each further Show would add the handlers again, and one press would request several codes.
    if (!std::exchange(isListening_, false)) return;
    Controller().OnAuthFailed.Remove(this, &OTPPanel::OnAuthFailed);
    Overlay().OnTextButtonPressed.Remove(this, &OTPPanel::ResendCode);
    UnregisterBackButtonListener();
}

void OTPPanel::OnDestroyed() {
    Panel::OnDestroyed();
    BiOtpViewChange();
}

void OTPPanel::BiOtpViewChange() {
    using authentication::UserService;
    // Sends through an OnBoardingBi of its own, so OnDestroyed can call this without needing the
    // controller.
    OnBoardingBi().SendOnBoardingEvent(BiConstants::VIEW_GONE, OnBoardingBi::OTP_VIEW, {},
                                       {{Int3AsText, *UserService::AccessCodeFeatureFlag ? "1" : "0"},
                                        {Int4AsText, UserService::IsWhitelistedUser() ? "1" : "0"}});
}

// ---- the code

void OTPPanel::OnInputValueChanged() {
    if (codeBoxes->IsComplete()) {
        SetVisible(resendButton, false);
        Overlay().ShowMessage("");
    } else {
        ShowResendButton();
    }
    VerifyOTPCode();
}

void OTPPanel::OnAppFocused(bool focused) {
    // The clipboard check stands last because it marks the text as seen; a code copied while the
    // panel is hidden stays available for a later focus. A code taken this way raises no OnEdited,
    // hence the explicit VerifyOTPCode.
    if (focused && IsShowing && !otpSentForVerification_ && codeBoxes->CheckClipboardText()) VerifyOTPCode();
}

void OTPPanel::OnOTPReceived(const std::string& code) {
    // Only enables Continue: unlike a clipboard code, this one waits for the player to submit it.
    if (codeBoxes->OnOTPReceived(code)) SetContinueInteractability(true);
}

void OTPPanel::VerifyOTPCode() {
    SetContinueInteractability(codeBoxes->IsComplete());
    if (!codeBoxes->IsComplete()) return SetText(resultsText, "");
    StrParams params = Controller().GetCommonBiParams();
    params[Str7] = OnBoardingBi::MANUAL;
    Controller().onBoardingBi.SendOTP_EnteredEvent(true, params);
    OnContinue();
}

void OTPPanel::OnContinue() {
    std::string code = codeBoxes->GetInputString();
    // The overlay's button can lead here too, so completeness is checked again. Sending "123456" a
    // second time counts as incorrect at once, unless OnRequestFailed or Show has cleared
    // currentInput_.
    if (!codeBoxes->IsComplete() || code == currentInput_) {
        ShowResult(OnBoardingController::INCORRECT_CODE);
        return OnIncorrectCodeEntered();
    }
    currentInput_ = code;
    // Keeps OnAppFocused from submitting a clipboard code until the next Show.
    otpSentForVerification_ = true;
    codeBoxes->OnDeselectedInputField();
    Overlay().ShowMessage("");
    Overlay().UpdateBlockerAndNext(true, true, OnBoardingController::CODE_VERIFYING);
    SetVisible(continueButton, false);
    SetVisible(resendButton, false);
    Controller().GetAuthenticationManager().VerifyPhoneNumberWithCode(code);
}

void OTPPanel::OnIncorrectCodeEntered() {
    // A complete code gets selected whole, so the next digit replaces it.
    codeBoxes->OnSelectedField();
    SetVisible(continueButton, true);
    // During a wait the button stays hidden; WaitForResend will bring it.
    if (!resendRoutine_) SetVisible(resendButton, true);
}

void OTPPanel::OnRequestFailed() {
    currentInput_.clear();
    // Otherwise a later OnCodeSent would be taken for the confirmation of this failed resend.
    hasResentCode_ = false;
    SetVisible(continueButton, true);
    ShowResendButton();
}

void OTPPanel::OnAuthFailed(const std::string& errorMsg) {
    ShowResult(OnBoardingController::DescribeAuthError(errorMsg));
}

// ---- another code

void OTPPanel::ResendCode() {
    hasResentCode_ = true;
    SetVisible(resendButton, false);
    ShowResult(OnBoardingController::CODE_SENDING);
    OnBoardingController& controller = Controller();
    const UserData& userData = controller.userData;
    controller.GetAuthenticationManager().ResendVerificationCode(userData.GetfullPhoneNumber(), userData.isoCode,
                                                                 userData.languageCode, controller.GetCommonBiParams());
    // The overlay's text button works once for each showing; Show adds the handler again.
    Overlay().OnTextButtonPressed.Remove(this, &OTPPanel::ResendCode);
    controller.onBoardingBi.SendOTPResendBI(controller.GetCommonBiParams());
}

void OTPPanel::OnCodeSent() {
    // The first code passes without a message or a wait, as only ResendCode sets the flag.
    if (!std::exchange(hasResentCode_, false)) return;
    SetVisible(resendButton, false);
    ShowResult(OnBoardingController::CODE_RESENT);
    StartRoutine(resendRoutine_, WaitForResend());
}

Routine OTPPanel::WaitForResend() {
    co_await Seconds(delayForResent_);
    // While a code is being checked the offer is held back. If the code proves wrong,
    // OnIncorrectCodeEntered shows the button, the wait being over.
    if (!Overlay().IsBlockerActive()) ShowResendButton();
}

void OTPPanel::ShowResendButton() {
    resendRoutine_.Stop();
    if (!resendButton) {
        CustomLogger::LogWarning(
            "OTPPanel: _resendButton is not assigned. Using the OnBoardingOverlays Message Button.");
        // The message line itself becomes the button here, and its press reaches ResendCode
        // through OnTextButtonPressed.
        return Overlay().ShowMessage(OnBoardingController::CODE_RESEND, true);
    }
    SetVisible(resendButton, true);
    Overlay().ShowMessage("");
}

void OTPPanel::SetContinueInteractability(bool interactable) {
    if (continueButton) {
        continueButton->interactable = interactable;
        return;
    }
    CustomLogger::LogWarning(
        "OTPPanel: _continueButton is not assigned. Using the OnBoardingOverlays Continue Button.");
    Overlay().SetContinueInteractability(interactable);
}

void OTPPanel::ShowResult(const std::string& message) {
    resultsText ? SetText(resultsText, message) : Overlay().ShowMessage(message);
}

}
