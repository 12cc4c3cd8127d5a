#pragma once

#include <string>

#include "game/onboarding/ui/CodeBoxes.h"
#include "game/onboarding/ui/OnBoardingScreen.h"

namespace onboarding {

/// Takes the one-time code that was sent to the player's phone, and has it checked as soon as it is complete.
class OTPPanel : public OnBoardingScreen {
public:
    Ref<Label> phoneNumber;
    Ref<CodeBoxes> codeBoxes;
    /// Without these the overlay's button and message line serve.
    Ref<Button> continueButton, resendButton;
    Ref<Label> resultsText;

    void ResendCode();
    /// Comes before the screen is shown for that code.
    void OnCodeSent();
    void OnIncorrectCodeEntered();
    /// A code could be neither sent nor checked: the player may try the same again.
    void OnRequestFailed();
    void OnOTPReceived(const std::string& code);

    void Show() override;
    void Hide() override;
    void OnContinue() override;
    void OnCreated() override;
    void OnAppFocused(bool focused) override;
    void OnDestroyed() override;

private:
    void OnInputValueChanged();
    void VerifyOTPCode();
    void OnAuthFailed(const std::string& errorMsg);
    void ShowResendButton();
    Routine WaitForResend();
    Routine FocusSoon();
    void SetContinueInteractability(bool interactable);
    void ShowResult(const std::string& message);
    void StopListening();
    static void BiOtpViewChange();

    bool isListening_ = false;
    /// A resend waits for its confirmation.
    bool hasResentCode_ = false;
    double delayForResent_ = 0;
    /// Since the screen was last shown.
    bool otpSentForVerification_ = false;
    Running resendRoutine_;
    /// The code that was submitted last.
    std::string currentInput_;
};

}
