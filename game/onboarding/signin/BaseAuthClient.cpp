/*
 * Builds the sign-in request for the ways that need no code, and for the clients derived from this
 * one. A guest, a bare phone number and an Apple account each supply a token, an id and a medium
 * to AuthenticateUser, which adds a session key and device details and hands the request to the
 * manager. Apple takes two steps before that: the cloud platform signs the user in, then issues an
 * identity token. A failure on the way reaches the listener and no request is made.
 */
#include "game/onboarding/signin/BaseAuthClient.h"

#include "engine/text/Strings.h"
#include "game/api/AppModule.h"
#include "game/authentication/DeviceRegistrationResponse.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/onboarding/signin/AuthenticationManager.h"

namespace authentication {

namespace {

// Expects the medium as the clients write it, before AuthenticateUser turns it to upper case. An
// unlisted medium gets an empty text.
const char* MediumData(const std::string& medium) {
    if (medium == Constant::SIGN_UP_MEDIUM_ZANDOR || medium == Constant::SIGN_UP_MEDIUM_PHONE) return "phone_auth";
    return medium == Constant::SIGN_UP_MEDIUM_FIREBASE ? "firebase_auth" : "";
}

}

void BaseAuthClient::VerifyUserServerNoOtp(const std::string& phone, const std::string& country,
                                           const std::string& language) {
    // There is no token to show, so a fixed word takes its place and the phone number serves as
    // the id.
    AuthenticateUser("no_Otp", phone, country, language, Constant::SIGN_UP_MEDIUM_NO_OTP);
}

// The token is two ids from the stored registration joined by a colon, such as "A:B", and the
// medium's id is that of the device. Without the record no request is made.
void BaseAuthClient::SignInUserAsGuest(const std::string& country, const std::string& language) {
    std::optional<DeviceRegistrationResponse> record = DeviceRegistrationResponse::Load();
    if (!record) {
        // Created to be reported, not thrown.
        std::runtime_error missing("Device Registration Info is null");
        CustomLogger::Log(missing.what());
        FirebaseManager::Instance()->SendNonFatalException(missing);
        return manager_->FailSignIn(missing.what());
    }
    AuthenticateUser(record->device.idForAdvertiser + ":" + record->device.idForVendor, DeviceUtils::GetDeviceID(),
                     country, language, Constant::SIGN_UP_MEDIUM_GUEST);
}

void BaseAuthClient::StartPhoneNumberVerification(const std::string& phone, const std::string& country,
                                                  const std::string& language) {
    // Sends the first code the same way as a later one. This is the client's own method, so the
    // manager doesn't count the request twice.
    ResendVerificationCode(phone, country, language);
}

void BaseAuthClient::AuthAppleLoginWithFirebase(const AppleCredential& credential, const std::string& rawNonce,
                                                const std::string& country, const std::string& language) {
    // Kept for AuthenticateCloudUser, as the cloud platform may answer after this call has
    // returned.
    countryCode_ = country;
    languageCode_ = language;
    if (auto cloud = RequireCloudAuth())
        cloud->SignInWithCredential(
            {CloudAuth::AppleProvider, credential.identityToken, rawNonce, credential.authorizationCode},
            WhileAlive(this, &BaseAuthClient::OnAppleSignIn));
}

void BaseAuthClient::OnAppleSignIn(const CloudAuth::SignInResult& result) {
    // Cancelled or failed, the sign-in ends here and the listener hears the reason.
    if (!result.user) {
        std::string message = result.isCancelled ? "SignInWithCredentialAsync was canceled."
                                                 : "SignInWithCredentialAsync encountered an error: " + result.error;
        CustomLogger::LogError(message);
        return manager_->GetEventListener()->OnGenericValidationError(message);
    }
    CustomLogger::Log(fmt::format("User signed in successfully: {} ({})", result.user->displayName, result.user->id));
    AuthenticateCloudUser(*result.user, result.user->email, Constant::SIGN_UP_MEDIUM_FIREBASE_APPLE);
}

std::shared_ptr<CloudAuth> BaseAuthClient::RequireCloudAuth() {
    std::shared_ptr<CloudAuth> cloud = *FirebaseManager::Auth;
    if (!cloud) manager_->GetEventListener()->OnGenericValidationError("The cloud platform is not available");
    return cloud;
}

// The later token answer gets a copy of mediumId but only the bare pointer signupMedium, which
// must therefore point to text that lasts, such as a constant.
void BaseAuthClient::AuthenticateCloudUser(const CloudAuth::User& user, const std::string& mediumId,
                                           const char* signupMedium) {
    auto onToken = [this, mediumId, signupMedium](const CloudAuth::TokenResult& result) {
        if (!result.token)
            return manager_->GetEventListener()->OnGenericValidationError(std::runtime_error(result.error));
        AuthenticateUser(*result.token, mediumId, countryCode_, languageCode_, signupMedium);
    };
    // Asked for again, because the cloud platform may have gone since the user signed in.
    if (auto cloud = RequireCloudAuth()) cloud->GetIdentityToken(user, true, WhileAlive(this, onToken));
}

void BaseAuthClient::AuthenticateUser(const std::string& authToken, const std::string& mediumId,
                                      const std::string& countryIsoCode, const std::string& languageCode,
                                      const std::string& signupMedium) {
    UserEncryptedKey::WrappedKey sessionKey;
    // The request needs a session key, so an exception here becomes a failed sign-in.
    try {
        sessionKey = UserEncryptedKey::GetEncryptedKeyAndId((*UserEncryptedKey::GetServerPublicKey)());
    } catch (const std::exception& failure) {
        return manager_->FailSignIn(failure.what());
    }
    auto [advertiserId, vendorId] = DeviceUtils::GetIdfaAIfvAsync();
    // The medium is used twice: in upper case as the type, and unchanged to look up MediumData.
    // The two ids read just above go along whatever the medium, joined by a colon like a guest's
    // token.
    manager_->LoginOrRegisterUser({.signupMediumType = ToUpper(signupMedium),
                                   .countryIsoCode = countryIsoCode,
                                   .authToken = authToken,
                                   .appId = api::AppModule::GetAppId(),
                                   .signupMediumId = mediumId,
                                   .signupMediumData = MediumData(signupMedium),
                                   .languageCode = OrEnglish(languageCode),
                                   .deviceId = DeviceUtils::GetZandorDeviceId(),
                                   .otpMethod = ShouldSendOtpByCall() ? "call" : "sms",
                                   .key = sessionKey.key,
                                   .keyId = sessionKey.keyId,
                                   .appVersion = DeviceUtils::GetAppVersion(),
                                   .platform = DeviceUtils::GetPlatformCode(),
                                   .mainGuestAuthToken = advertiserId + ":" + vendorId});
}

}
