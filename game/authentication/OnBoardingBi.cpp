#include "game/authentication/OnBoardingBi.h"

#include "engine/crypto/Hash.h"
#include "game/authentication/UserService.h"
#include "game/bi/StrellBiConstants.h"

namespace onboarding {

namespace {

using authentication::UserService;

constexpr const char* Click = StrellBiConstants::BI_CLICK;
constexpr const char* StateChange = StrellBiConstants::BI_STATUS_CHANGE;
constexpr const char* GuestOrOtp = "guest,otp";

const char* ViewEvent(bool isOpening) {
    return isOpening ? StrellBiConstants::BI_VIEW_OPEN : StrellBiConstants::BI_VIEW_CLOSE;
}

const char* Flag(bool value) { return value ? "True" : "False"; }

StrParams Merged(StrParams texts, const StrParams& more) {
    for (const auto& [field, text] : more) texts[field] = text;
    return texts;
}

}

void OnBoardingBi::SendWith(StrParams texts, IntParams numbers) {
    strParams = std::move(texts);
    intParams = std::move(numbers);
    Send();
}

void OnBoardingBi::SendOnBoardingEvent(const Text& eventType, const Text& eventValue, const Text& eventContext,
                                       const StrParams& additionalParams) {
    StrParams texts = {{Str0, eventType}, {Str1, eventValue}};
    if (!eventContext.IsEmpty()) texts[Str2] = eventContext;
    SendWith(Merged(std::move(texts), additionalParams));
}

void OnBoardingBi::SendWelcomeScreenViewEvent(bool isOpening, const Text& signUpOptions, int numAutoScrollScreens) {
    StrParams texts = {{Str0, ViewEvent(isOpening)},
                       {Str1, WELCOME_SCREEN},
                       {Str2, UserService::IsRegisteredUser() ? RETURNING_USER : NEW_USER}};
    if (!signUpOptions.IsEmpty()) texts[Str3] = signUpOptions;
    IntParams numbers;
    if (numAutoScrollScreens >= 0) numbers[Int0] = numAutoScrollScreens;
    SendWith(std::move(texts), std::move(numbers));
}

void OnBoardingBi::SendLoginClickEvent(const Text& loginType, const Text& trigger) {
    StrParams more = {{Str4, GuestOrOtp}};
    if (!trigger.IsEmpty()) more[Str3] = trigger;
    SendOnBoardingEvent(Click, loginType, WELCOME_SCREEN, more);
}

void OnBoardingBi::SendRegistrationEvent(const Text& action, const Text& loginType) {
    SendOnBoardingEvent(Click, action, {}, {{Str4, loginType}, {Str5, loginType == BI_APPLE ? "false" : "true"}});
}

void OnBoardingBi::SendOTPLoginClickEvent(const Text& trigger) {
    SendLoginClickEvent(BI_OTP, trigger);
    SendRegistrationEvent("register_new", BI_OTP);
}

void OnBoardingBi::SendAppleLoginClickEvent() {
    SendLoginClickEvent(BI_APPLE);
    SendRegistrationEvent("register_new", BI_APPLE);
}

void OnBoardingBi::SendTACClickEvent(const Text& modeUrl) {
    SendOnBoardingEvent(Click, modeUrl, {}, {{Str4, BI_OTP}, {Str5, "false"}});
}

void OnBoardingBi::sendWelcomeScreenEvent(const Text& trigger, const Text& triggerCta) {
    SendOnBoardingEvent(ViewEvent(true), WELCOME_SCREEN, {}, {{Str3, trigger}, {Str4, GuestOrOtp}, {Str9, triggerCta}});
}

void OnBoardingBi::SendNumberInputScreenViewEvent(const Text& countrycode, bool isOpening, const Text& trigger,
                                                  const Text& triggerCta, const Text& signUpOptionChoosen) {
    SendOnBoardingEvent(ViewEvent(isOpening), PHONE_NUMBER_SCREEN, {},
                        {{Str3, trigger}, {Str4, signUpOptionChoosen}, {Str5, countrycode}, {Str9, triggerCta}});
}

void OnBoardingBi::SendClickEvent(const Text& eventValue, const Text& countryCode, const Text& trigger,
                                  const Text& triggerCta, const Text& signUpOptionChoosen) {
    SendOnBoardingEvent(Click, eventValue, PHONE_NUMBER_SCREEN,
                        {{Str3, trigger}, {Str4, signUpOptionChoosen}, {Str5, countryCode}, {Str9, triggerCta}});
}

void OnBoardingBi::SendGetOtpClickEvent(const Text& otpLibrary, const Text& countryCode, const Text& phoneNumber,
                                        const Text& trigger, const Text& triggerCta, const Text& signUpOptionChoosen) {
    SendOnBoardingEvent(Click, GET_OTP, PHONE_NUMBER_SCREEN,
                        {{Str3, trigger},
                         {Str4, signUpOptionChoosen},
                         {Str5, countryCode},
                         {Str6, otpLibrary},
                         {Str9, triggerCta},
                         {Str10, HexLower(Sha256(phoneNumber))}});
}

void OnBoardingBi::SendNextButtonActionEvent(const Text& trigger, const Text& signInOption, const Text& countryCode,
                                             const Text& otpService, const Text& triggerCta) {
    SendOnBoardingEvent(StateChange, OTP_ENTERED, PHONE_NUMBER_SCREEN,
                        {{Str3, trigger},
                         {Str4, signInOption},
                         {Str5, countryCode},
                         {Str6, otpService},
                         {Str9, triggerCta},
                         {Str10, UserService::GetPhoneNumberForBi()}});
}

void OnBoardingBi::SendOTPVerificationFailedEvent(const Text& reason, const StrParams& additionalParams) {
    SendOnBoardingEvent(StateChange, "error", PHONE_NUMBER_SCREEN,
                        Merged({{Str11, reason}, {Str12, reason}}, additionalParams));
}

void OnBoardingBi::SendErrorInOTPEvent(const Text& reason, const StrParams& extraParams) {
    SendOnBoardingEvent(StateChange, "error", OTP_VIEW, Merged({{Str11, reason}, {Str12, reason}}, extraParams));
}

void OnBoardingBi::SendOTPVerifiedEvent(const Text& source, const Text& triggerSource, const Text& triggerCta,
                                        const Text& countryCode) {
    SendOnBoardingEvent(
        StateChange, OTP_VERIFIED, OTP_VIEW,
        {{Str3, triggerSource}, {Str4, OTP}, {Str5, countryCode}, {Str6, source}, {Str7, MANUAL}, {Str9, triggerCta}});
}

void OnBoardingBi::SendOTP_EnteredEvent(bool isCorrect, const StrParams& additionalParams) {
    SendOnBoardingEvent(StateChange, isCorrect ? OTP_ENTERED : INCORRECT_OTP_ENTERED, OTP_VIEW, additionalParams);
}

void OnBoardingBi::SendOTPResendBI(const StrParams& additionalParams) {
    SendOnBoardingEvent(StateChange, OTP_SENT, OTP_VIEW, additionalParams);
}

void OnBoardingBi::SendUsernamePopupOpen(const Text& trigger, const Text& triggerCta, const Text& signUpOptionChoosen,
                                         const Text& userName, bool suggestedUsernameShown) {
    SendUsernameEvent(ViewEvent(true), USERNAME_VIEW, suggestedUsernameShown, suggestedUsernameShown, trigger,
                      triggerCta, userName, signUpOptionChoosen);
}

void OnBoardingBi::SendUsernameEvent(const Text& eventType, const Text& action, bool sameAsSuggested,
                                     bool suggestedUsernameShown, const Text& trigger, const Text& triggerCta,
                                     const Text& userName, const Text& signUpOptionChoosen) {
    SendOnBoardingEvent(eventType, action, USERNAME_SCREEN,
                        {{Str3, trigger},
                         {Str4, signUpOptionChoosen},
                         {Str9, triggerCta},
                         {Str11, Flag(suggestedUsernameShown)},
                         {Str12, Flag(sameAsSuggested)},
                         {Str13, userName}});
}

}
