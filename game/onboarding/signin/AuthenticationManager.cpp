/*
 * Picks between two sign-in clients and passes the player's steps on to one of them: the Firebase
 * client, or the Zandor client, which takes over in the editor, after too many code requests, or
 * where Firebase is switched off for the country. Steps that go through CurrentClient make that
 * choice anew, so a sign-in can change clients halfway. A client prepares the request and hands it
 * back through LoginOrRegisterUser, which posts it and leaves the answer to OnSignInAnswered.
 */
#include "game/onboarding/signin/AuthenticationManager.h"

#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/api/QueryUtil.h"
#include "game/authentication/OnBoardingBi.h"
#include "game/authentication/UserService.h"
#include "game/authentication/UserSignUpOtpRequest.h"
#include "game/bi/StrellBiConstants.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/ISOCodeUtil.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/utilities/Utility.h"
#include "game/onboarding/signin/FirebaseAuthClient.h"
#include "game/onboarding/signin/ZandorAuthClient.h"
#include "game/onboarding/util/CountryCodeInfoUtil.h"

namespace authentication {

namespace {

using api::NetworkResponse;
using api::WebRequestMethod;

// Counts the first attempt too, so there are at most two pauses.
constexpr int TriesToInitialize = 3;
constexpr double SecondsBetweenTries = 1;

/// All of these calls carry something personal.
template <class Body>
void CallUsers(WebRequestMethod method, const std::string& path, const api::QueryUtil::Pairs& query, const Body& body,
               IAuthenticationManager::Callback onAnswer) {
    // The path is joined on as it stands, so it is either empty, as for a sign-in, or starts with
    // a slash.
    std::string url = api::AppModule::GetBaseAPIUrl("user-management/users" + path);
    if (!query.empty()) url = api::QueryUtil::AddQueries(url, query);
    api::NetworkManager::Instance->StartWebRequest(url, method, body, std::move(onAnswer), {},
                                                   Constant::API_SOURCE_USER_MANAGEMENT, api::Privacy::Sensitive);
}

}

// ---- the road

bool AuthenticationManager::IsUsingAlternateAuth() {
    IRemoteConfigService& config = GameServices::RemoteConfig();
    // The first request counts too. With a limit of 2, the first request and one resend stay with
    // Firebase; the second resend raises the count to 3, and 3 > 2 moves on to the other client.
    if (Utility::IsEditor() || requestCount_ > config.GetInt(RemoteConfig::SMS_MAX_RESEND)) return true;
    // Asked once and kept, so a later change of country or configuration doesn't change the road.
    // The resend limit above is read afresh each time.
    if (!isFirebaseEnabled_) isFirebaseEnabled_ = config.IsFirebaseEnabledForCountry(ISOCodeUtil::GetISOCode());
    return !*isFirebaseEnabled_;
}

void AuthenticationManager::SetupAuthenticationClient() {
    SetupAuthenticationClient(IsUsingAlternateAuth() ? AuthenticationClientType::Phone_otp
                                                     : AuthenticationClientType::FireBase);
}

// Replaces a client of the same type and leaves the other one alone, so both can exist side by
// side.
void AuthenticationManager::SetupAuthenticationClient(AuthenticationClientType type) {
    if (type == AuthenticationClientType::Phone_otp) secondaryClient_ = std::make_shared<ZandorAuthClient>(this);
    if (type == AuthenticationClientType::FireBase) primaryClient_ = std::make_shared<FirebaseAuthClient>(this);
}

IAuthenticationClient& AuthenticationManager::CurrentClient() {
    // A reference to the member itself, not a copy: the set-up fills that same pointer, so it can
    // be dereferenced below. This works because both functions choose by IsUsingAlternateAuth.
    auto& client = IsUsingAlternateAuth() ? secondaryClient_ : primaryClient_;
    if (!client) SetupAuthenticationClient();
    return *client;
}

void AuthenticationManager::InitializeAuthClient(Ref<Component> component, std::function<void(bool)> completion) {
    Initialize(component, completion ? std::move(completion) : [](bool) {}, TriesToInitialize);
}

// Comes back to itself through a routine until the client is ready or the tries have gone from 3
// down to 1. The completion hears the result of the last try alone.
void AuthenticationManager::Initialize(Ref<Component> component, std::function<void(bool)> completion, int triesLeft) {
    if (CurrentClient().IsInitialsed()) return completion(true);
    CurrentClient().Initialize(WhileAlive(this, [=, this](bool isReady) {
        // Only the Firebase road is tried again; on the other one the first failure is final.
        if (isReady || triesLeft == 1 || IsUsingAlternateAuth()) return completion(isReady);
        Routine again = AfterPause(WhileAlive(this, [=, this] { Initialize(component, completion, triesLeft - 1); }));
        component ? component->StartRoutine(std::move(again)) : RoutineRunner::IStartRoutine(std::move(again));
    }));
}

// Takes the action by value, because a coroutine keeps its own copy of such a parameter across the
// pause, where a reference could dangle.
Routine AuthenticationManager::AfterPause(std::function<void()> action) {
    co_await Seconds(SecondsBetweenTries);
    action();
}

// ---- codes

void AuthenticationManager::CountCodeRequest() {
    // Has to happen before CurrentClient reads the count, so that the request that exceeds the
    // limit is itself sent by the other client. Clearing the code keeps OnVerificationFailed from
    // trying one typed for an earlier request.
    ++requestCount_;
    lastCode_.clear();
}

void AuthenticationManager::StartPhoneNumberVerification(const std::string& phone, const std::string& country,
                                                         const std::string& language) {
    CountCodeRequest();
    CurrentClient().StartPhoneNumberVerification(phone, country, language);
}

void AuthenticationManager::ResendVerificationCode(const std::string& phone, const std::string& country,
                                                   const std::string& language, const StrParams& extraBiParams) {
    CountCodeRequest();
    StrParams params = {{Str5, country}};
    for (const auto& [field, text] : extraBiParams) params[field] = text;
    GetOnBoardingBi().SendOnBoardingEvent(StrellBiConstants::BI_CLICK, "resend", onboarding::OnBoardingBi::OTP_VIEW,
                                          params);
    CurrentClient().ResendVerificationCode(phone, country, language);
}

void AuthenticationManager::SendOtpOnPhone(const std::string& phone, const std::string& locale) {
    IRemoteConfigService& config = GameServices::RemoteConfig();
    UserSignUpOtpRequest request{.phone = phone,
                                 .otpMethod = ShouldSendOtpByCall() ? "call" : "sms",
                                 .locale = locale,
                                 .appId = api::AppModule::GetAppId(),
                                 .platform = DeviceUtils::GetPlatformCode(),
                                 .signupMedium = config.GetString(RemoteConfig::SIGN_UP_MEDIUM),
                                 .otpLength = config.GetInt(RemoteConfig::OTP_DIGIT_COUNT)};
    CallUsers(WebRequestMethod::POST, "/sendSignUpOtpOnPhone", {}, request,
              WhileAlive(this, [this, phone](const NetworkResponse& response) {
                  if (!listener_) return;
                  if (!response.isSuccess) return listener_->SendOtpOnPhoneError(response);
                  OnCodeSent(secondaryClient_ ? Text(secondaryClient_->GetAuthClientName()) : Text::None(), phone);
              }));
}

void AuthenticationManager::VerifyPhoneNumberWithCode(const std::string& code) {
    if (code.empty()) return;
    lastCode_ = code;
    CurrentClient().VerifyPhoneNumberWithCode(code, WhileAlive(this, [this] { listener_->OnWrongCodeEntered(false); }));
}

// Runs the action at once when there is nothing else to try. Otherwise the second client gets the
// last code, and the action is dropped.
void AuthenticationManager::OnVerificationFailed(const std::function<void()>& action) {
    if (!IsUsingAlternateAuth() || !secondaryClient_ || lastCode_.empty()) return action();
    // The exchange empties lastCode_ before the call, so a code is tried here once: after another
    // failure the check above finds none and runs the action.
    secondaryClient_->VerifyPhoneNumberWithCode(std::exchange(lastCode_, {}), nullptr);
}

void AuthenticationManager::ResetAuthData() {
    if (primaryClient_) primaryClient_->ResetData();
    if (secondaryClient_) secondaryClient_->ResetData();
    // Leads back to Firebase if the resend limit was what had turned it off. The clients stay, and
    // so does the setting kept for the country.
    requestCount_ = 0;
    lastCode_.clear();
}

// ---- without a code

void AuthenticationManager::StartPhoneNumberVerificationWithoutOtp(const std::string& phone, const std::string& country,
                                                                   const std::string& language) {
    // Does nothing until a client has been set up, unlike the guest sign-in, which makes one if
    // needed.
    if (IAuthenticationClient* client = AnyClient()) client->VerifyUserServerNoOtp(phone, country, language);
}

void AuthenticationManager::SignInUserAsGuest() {
    IAuthenticationClient& client = AnyClient() ? *AnyClient() : CurrentClient();
    client.SignInUserAsGuest(onboarding::CountryCodeInfoUtil::GetDeviceCountry().twoLetterISORegionName, "");
}

void AuthenticationManager::StartAppleAuthentication(const AppleCredential& credential, const std::string& rawNonce,
                                                     const std::string& country, const std::string& language) {
    CurrentClient().AuthAppleLoginWithFirebase(credential, rawNonce, country, language);
}

// ---- calls about the user

void AuthenticationManager::LoginOrRegisterUser(UserRegistrationRequest request) {
    lastResponse_ = {};
    // Kept beyond the call, since handling the answer needs the country and the medium of the
    // request.
    lastRequest_ = std::move(request);
    CallUsers(WebRequestMethod::POST, "", {}, lastRequest_, WhileAlive(this, &AuthenticationManager::OnSignInAnswered));
}

void AuthenticationManager::UpdateUser(const Text& userId, const AppUser& appUser, Callback callback) {
    // The callback captures nothing of the manager, so an answer is saved even if the manager is
    // gone by then.
    CallUsers(WebRequestMethod::PATCH, "/" + userId, {{"platform", DeviceUtils::GetPlatformCode()}}, appUser,
              [callback](NetworkResponse response) {
                  std::shared_ptr<AppUser> saved;
                  // A success counts only if its body can be read and names the user signed in at
                  // that moment. Otherwise it is turned into a failure with FailedOnDevice and
                  // nothing is saved. A failure from the server is passed on as it came.
                  if (response.isSuccess) {
                      bool isReadable =
                          TryReadJson(response.data, saved) && saved && saved->user && !saved->user->id.IsEmpty();
                      // They may have signed out meanwhile.
                      if (isReadable && saved->user->id == UserService::GetUserId())
                          UserService::SaveUser(saved);
                      else
                          response = {false, FailedOnDevice, "The answer is about nobody who is signed in"};
                  }
                  if (callback) callback(response);
              });
}

void AuthenticationManager::UserNameSuggestion(const Text& userId, const Text& firstName, const Text& lastName,
                                               std::function<void(const std::string&)> callback) {
    CallUsers(WebRequestMethod::GET, "/" + userId + "/userNameSuggestion", {{"fName", firstName}, {"lName", lastName}},
              nullptr, [callback](const NetworkResponse& response) {
                  OrderedMap<std::string, Text> answer;
                  // After a failed or unreadable answer the callback doesn't run at all, so a
                  // caller must not wait for it.
                  if (response.isSuccess && TryReadJson(response.data, answer)) callback(answer.Get("userName"));
              });
}

}
