#pragma once

#include <string>

#include "game/bi/BiEvent.h"

namespace onboarding {

/// What players do while they log in and register. No event carries a code, a token or a readable phone number.
class OnBoardingBi : public BiEvent {
public:
    OnBoardingBi() : BiEvent("onboarding") {}

    static constexpr const char* BI_OTP = "login_with_otp";
    static constexpr const char* BI_APPLE = "login_with_apple_id";
    static constexpr const char* BI_FACEBOOK = "login_with_facebook";
    static constexpr const char* RETURNING_USER = "existing_user";
    static constexpr const char* NEW_USER = "new_user";

    static constexpr const char* OTP_VIEW = "otp_screen";
    static constexpr const char* OTP_ENTERED = "otp_entered";
    static constexpr const char* OTP_SENT = "otp_sent";
    static constexpr const char* OTP_NOT_SENT = "otp_not_sent";
    static constexpr const char* OTP_VERIFIED = "otp_verified";
    static constexpr const char* INCORRECT_OTP_ENTERED = "incorrect_otp_entered";
    static constexpr const char* MANUAL = "manual";
    static constexpr const char* TWILIO = "twilio";
    static constexpr const char* FIREBASE = "firebase";
    static constexpr const char* OTP = "otp";
    static constexpr const char* USERNAME_VIEW = "username_view";
    static constexpr const char* USERNAME_SCREEN = "username_screen";
    static constexpr const char* PHONE_NUMBER_SCREEN = "phone_number_screen";
    static constexpr const char* WELCOME_SCREEN = "welcome_screen";
    static constexpr const char* GET_OTP = "get_otp";
    static constexpr const char* COUNTRY_PICKER = "country_picker";

    void SendOnBoardingEvent(const Text& eventType, const Text& eventValue, const Text& eventContext = {},
                             const StrParams& additionalParams = {});

    // The welcome screen.
    void SendWelcomeScreenViewEvent(bool isOpening, const Text& signUpOptions = {}, int numAutoScrollScreens = -1);
    void SendLoginClickEvent(const Text& loginType, const Text& trigger = {});
    void SendRegistrationEvent(const Text& action, const Text& loginType);
    void SendOTPLoginClickEvent(const Text& trigger);
    void SendAppleLoginClickEvent();
    void SendFacebookLoginClickEvent() { SendLoginClickEvent(BI_FACEBOOK); }
    void SendTACClickEvent(const Text& modeUrl);
    void sendWelcomeScreenEvent(const Text& trigger, const Text& triggerCta);

    // The phone number.
    void SendNumberInputScreenViewEvent(const Text& countrycode, bool isOpening, const Text& trigger,
                                        const Text& triggerCta, const Text& signUpOptionChoosen);
    void SendClickEvent(const Text& eventValue, const Text& countryCode, const Text& trigger, const Text& triggerCta,
                        const Text& signUpOptionChoosen);
    void SendGetOtpClickEvent(const Text& otpLibrary, const Text& countryCode, const Text& phoneNumber,
                              const Text& trigger, const Text& triggerCta, const Text& signUpOptionChoosen);
    /// With the stored user's number.
    void SendNextButtonActionEvent(const Text& trigger, const Text& signInOption, const Text& countryCode,
                                   const Text& otpService, const Text& triggerCta);
    void SendOTPVerificationFailedEvent(const Text& reason, const StrParams& additionalParams = {});

    // The code.
    void SendErrorInOTPEvent(const Text& reason, const StrParams& extraParams = {});
    void SendOTPVerifiedEvent(const Text& source, const Text& triggerSource, const Text& triggerCta,
                              const Text& countryCode);
    void SendOTP_EnteredEvent(bool isCorrect, const StrParams& additionalParams = {});
    void SendOTPResendBI(const StrParams& additionalParams = {});

    // The user name.
    void SendUsernamePopupOpen(const Text& trigger, const Text& triggerCta, const Text& signUpOptionChoosen,
                               const Text& userName, bool suggestedUsernameShown);
    void SendUsernameEvent(const Text& eventType, const Text& action, bool sameAsSuggested, bool suggestedUsernameShown,
                           const Text& trigger, const Text& triggerCta, const Text& userName,
                           const Text& signUpOptionChoosen);

private:
    void SendWith(StrParams texts, IntParams numbers = {});
};

}
