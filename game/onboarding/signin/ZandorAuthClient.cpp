/*
 * Has our own server send and check the codes, and counts the requests to decide when to switch
 * from SMS to a call.
 */
#include "game/onboarding/signin/ZandorAuthClient.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/onboarding/signin/AuthenticationManager.h"

namespace authentication {

// The failure callback is ignored, as no check comes before our server's.
void ZandorAuthClient::VerifyPhoneNumberWithCode(const std::string& code, std::function<void()>) {
    AuthenticateUser(code, phoneNumber_, countryCode_, languageCode_,
                     GameServices::RemoteConfig().GetString(RemoteConfig::SIGN_UP_MEDIUM));
}

void ZandorAuthClient::ResendVerificationCode(const std::string& phone, const std::string& country,
                                              const std::string& language) {
    phoneNumber_ = phone;
    countryCode_ = country;
    languageCode_ = OrEnglish(language);
    manager_->SendOtpOnPhone(phone, languageCode_);
    // Counted after the send, so that during it attempts_ is still this request's number.
    ++attempts_;
}

bool ZandorAuthClient::ShouldSendOtpByCall() const {
    // With a limit of 2, requests 1 and 2 go by SMS and request 3 by call, since 2 < 3.
    return GameServices::RemoteConfig().GetInt(RemoteConfig::ZANDOR_MAX_SMS_VERIFICATION_ATTEMPTS) < attempts_;
}

void ZandorAuthClient::ResetData() {
    phoneNumber_.clear();
    attempts_ = 1;
}

}
