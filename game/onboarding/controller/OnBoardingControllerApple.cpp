// The sign-in with an Apple ID.

#include "engine/crypto/Hash.h"
#include "engine/crypto/SecureRandom.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/onboarding/util/CountryCodeInfoUtil.h"

namespace onboarding {

namespace {

constexpr int NonceLength = 32;
constexpr std::string_view NonceAlphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
// With 64 characters, a power of two, one character can stand for exactly six random bits, so a
// nonce of 32 carries up to 192. An edit that changes the count stops the build.
static_assert(NonceAlphabet.size() == 64);

}

void OnBoardingController::OnFrame() {
    // Null until InitializeAppleLogin has run, so earlier frames skip it.
    if (appleAuthManager_) appleAuthManager_->Update();
}

// Must run before the sign-in methods below, which use appleAuthManager_ without testing it for
// null. A saved id hides the button while its state is looked up; without one the button shows at
// once.
void OnBoardingController::InitializeAppleLogin() {
    appleAuthManager_ = *AppleSignIn::Current;
    appleAuthManager_->SetCredentialsRevokedCallback(WhileAlive(this, &OnBoardingController::ForgetAppleUser));
    Text appleUserId = ReaderWriter::GetData(AppleUserIdKey);
    ShowAppleSignIn(appleUserId.IsNone());
    if (!appleUserId.IsNone()) CheckCredentialStatusForUserId(appleUserId);
}

void OnBoardingController::ForgetAppleUser() {
    ShowAppleSignIn(true);
    ReaderWriter::DeleteData(AppleUserIdKey);
}

AppleSignIn::OnError OnBoardingController::OnAppleError(const char* text) {
    // `text` is held as a bare pointer until an error arrives, so callers must pass a literal or
    // something that lives as long. The saved id stays, unlike in ForgetAppleUser.
    return WhileAlive(this, [this, text](int errorCode) {
        CustomLogger::LogWarning(text + std::to_string(errorCode));
        ShowAppleSignIn(true);
    });
}

void OnBoardingController::CheckCredentialStatusForUserId(const std::string& appleUserId) {
    // Any state but Authorized drops the saved id and brings the button back. A lookup that fails
    // goes to OnAppleError instead, which keeps the id.
    auto onState = [this](AppleSignIn::CredentialState state) {
        state == AppleSignIn::CredentialState::Authorized ? CustomLogger::Log("USER AUTHORIZED") : ForgetAppleUser();
    };
    appleAuthManager_->GetCredentialState(appleUserId, WhileAlive(this, onState),
                                          OnAppleError("Error while trying to get credential state "));
}

void OnBoardingController::ContinueWithSignInWithApple() {
    GetAuthenticationManager().SetupAuthenticationClient();
    InitializeAuthClient({}, nullptr);
    SignInWithApple();
}

void OnBoardingController::SignInWithApple() {
    std::string rawNonce = GenerateRandomString(NonceLength);
    // Apple gets the hash, while the raw nonce waits in the lambda, copied because this method may
    // have returned before the answer comes. It travels on with the credential, so the receiver
    // can hash it and compare.
    auto onCredential = [this, rawNonce](const AppleCredential& credential) {
        OnAppleUserLoggedIn(credential, rawNonce);
    };
    appleAuthManager_->LoginWithAppleId(GenerateSHA256NonceFromRawNonce(rawNonce), WhileAlive(this, onCredential),
                                        OnAppleError("Sign in with Apple failed "));
}

void OnBoardingController::AttemptQuickLogin() {
    std::string rawNonce = GenerateRandomString(NonceLength);
    auto onCredential = [this, rawNonce](const AppleCredential& credential) {
        if (credential.isAppleId) ReaderWriter::SaveData(AppleUserIdKey, credential.userId);
        OnAppleUserLoggedIn(credential, rawNonce);
    };
    appleAuthManager_->QuickLogin(GenerateSHA256NonceFromRawNonce(rawNonce), WhileAlive(this, onCredential),
                                  OnAppleError("Quick Login Failed "));
}

void OnBoardingController::OnAppleUserLoggedIn(const AppleCredential& credential, const std::string& rawNonce) {
    CountryInfo country = CountryCodeInfoUtil::GetDeviceCountry();
    userData.languageCode = "en";
    userData.isoCode = country.twoLetterISORegionName;
    userData.countryCode = country.DialPrefix();
    // Apple sends the name with the first authorization and omits it later, so it is stored at
    // once, and a missing name overwrites nothing.
    if (credential.fullName) {
        ReaderWriter::SaveData(Constant::TEMPORARY_LAST_NAME, credential.fullName->familyName);
        ReaderWriter::SaveData(Constant::TEMPORARY_FIRST_NAME, credential.fullName->givenName);
    }
    GetAuthenticationManager().StartAppleAuthentication(credential, rawNonce, userData.isoCode, userData.languageCode);
}

std::string OnBoardingController::GenerateRandomString(int length) {
    // Tested before the cast, since -1 as a size_t would ask for a gigantic string.
    if (length < 1) throw std::invalid_argument("Expected nonce to have positive length");
    return SecureText(static_cast<size_t>(length), NonceAlphabet);
}

std::string OnBoardingController::GenerateSHA256NonceFromRawNonce(const std::string& rawNonce) {
    return HexLower(Sha256(rawNonce));
}

}
