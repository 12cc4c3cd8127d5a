/*
 * Signs a player in by phone through the cloud platform. ResendVerificationCode remembers the
 * number and asks for a code, OnCodeSent keeps the verification id that comes back, and
 * VerifyPhoneNumberWithCode joins that id with the code the player enters. If the cloud returns a
 * user, VerifyUserServer passes it on to our own server. A code can therefore be checked only
 * after OnCodeSent has run.
 */
#include "game/onboarding/signin/FirebaseAuthClient.h"

#include "game/authentication/OnBoardingBi.h"
#include "game/bi/StrellBiConstants.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/onboarding/signin/AuthenticationManager.h"

namespace authentication {

namespace {

using onboarding::OnBoardingBi;

constexpr const char* Tag = "FirebaseAuthClient";
constexpr int TimeoutMilliseconds = 60'000;

}

void FirebaseAuthClient::Initialize(std::function<void(bool)> completion) {
    // Any status other than Available is reported as false, so the caller doesn't learn which
    // dependency is at fault.
    FirebaseManager::Instance()->Initialize(
        [completion](DependencyStatus status) { completion(status == DependencyStatus::Available); });
}

bool FirebaseAuthClient::IsInitialsed() const { return FirebaseManager::Instance()->Initialized(); }

void FirebaseAuthClient::ResendVerificationCode(const std::string& phone, const std::string& country,
                                                const std::string& language) {
    phoneNumber_ = phone;
    countryCode_ = country;
    languageCode_ = language;
    auto cloud = RequireCloudAuth();
    if (!cloud) return;
    // The token of the last code goes along with the request. Completion and timeout are only
    // logged: signing in still waits for VerifyPhoneNumberWithCode.
    cloud->VerifyPhoneNumber(
        phone, TimeoutMilliseconds, resendToken_,
        {.codeSent = WhileAlive(this, &FirebaseAuthClient::OnCodeSent),
         .verificationFailed = WhileAlive(this, &FirebaseAuthClient::OnVerificationFailed),
         .verificationCompleted = [] { CustomLogger::Log(Tag, "Verification completed"); },
         .codeAutoRetrievalTimeOut = [] { CustomLogger::Log(Tag, "Automatic code retrieval timed out"); }});
}

void FirebaseAuthClient::OnCodeSent(const std::string& verificationId, const std::string& resendToken) {
    manager_->GetOnBoardingBi().SendOnBoardingEvent(StrellBiConstants::BI_STATUS_CHANGE, OnBoardingBi::OTP_SENT,
                                                    OnBoardingBi::OTP_VIEW);
    // Both values are stored before the manager hears of the code, so that a code entered in
    // response already finds its id.
    verificationId_ = verificationId;
    resendToken_ = resendToken;
    manager_->OnCodeSent(GetAuthClientName(), phoneNumber_);
}

void FirebaseAuthClient::OnVerificationFailed(const std::string& error) {
    manager_->GetOnBoardingBi().SendOnBoardingEvent(StrellBiConstants::BI_STATUS_CHANGE, OnBoardingBi::OTP_NOT_SENT,
                                                    OnBoardingBi::OTP_VIEW, {{Str3, error}, {Str7, error}});
    // The action borrows the error by reference, so it has to run before this method returns.
    manager_->OnVerificationFailed([&] { manager_->GetEventListener()->OnAuthError(error); });
}

void FirebaseAuthClient::VerifyPhoneNumberWithCode(const std::string& code, std::function<void()> onFailure) {
    auto onSignIn = [this, onFailure](const CloudAuth::SignInResult& result) {
        // No user means that the cloud refused the code, and our server is not asked. The failure
        // callback is called unchecked, so it must not be empty.
        result.user ? VerifyUserServer(*result.user) : onFailure();
    };
    if (auto cloud = RequireCloudAuth())
        cloud->SignInWithCredential({.provider = CloudAuth::PhoneProvider, .token = verificationId_, .code = code},
                                    WhileAlive(this, onSignIn));
}

void FirebaseAuthClient::VerifyUserServer(const CloudAuth::User& user) {
    AuthenticateCloudUser(user, user.phoneNumber, Constant::SIGN_UP_MEDIUM_FIREBASE);
}

// Country and language stay, as the next request overwrites them anyway.
void FirebaseAuthClient::ResetData() {
    phoneNumber_.clear();
    verificationId_.clear();
    resendToken_.clear();
}

}
