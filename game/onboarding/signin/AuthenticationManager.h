/*
 * Declares the manager that carries a sign-in from the player's first step to the stored user. It
 * holds up to one client of each kind and a count of code requests that helps choose between them.
 * A sign-in fills lastRequest_, then lastResponse_, then lastAnswer_, and the private handlers
 * still read these after a popup has waited for the player.
 */
#pragma once

#include <memory>
#include <optional>

#include "game/onboarding/signin/IAuthenticationClient.h"
#include "game/onboarding/signin/IAuthenticationManager.h"
#include "game/onboarding/signin/UserRegistrationResponse.h"

namespace authentication {

// Only FireBase and Phone_otp lead to a client; a set-up with another value changes nothing.
enum class AuthenticationClientType { None, Facebook, Google, FireBase, Phone_otp };

/// Signs players in and stores what the server answers. When a guest turns out to be another user, the app starts over
/// as that one. Its listener owns it, through `std::make_shared`.
class AuthenticationManager : public IAuthenticationManager, public Object {
public:
    /// The status of a sign-in that failed on the phone itself.
    static constexpr int64_t FailedOnDevice = -1;

    explicit AuthenticationManager(Ref<IAuthenticationEventListener> listener) : listener_(std::move(listener)) {}

    void InitializeAuthClient(Ref<Component> component, std::function<void(bool)> completion) override;
    void StartPhoneNumberVerification(const std::string& phone, const std::string& country,
                                      const std::string& language) override;
    void StartPhoneNumberVerificationWithoutOtp(const std::string& phone, const std::string& country,
                                                const std::string& language) override;
    void ResetAuthData() override;
    void ResendVerificationCode(const std::string& phone, const std::string& country, const std::string& language,
                                const StrParams& extraBiParams) override;
    void VerifyPhoneNumberWithCode(const std::string& code) override;
    void SignInUserAsGuest() override;
    bool ShouldSendOtpByCall() const override { return secondaryClient_ && secondaryClient_->ShouldSendOtpByCall(); }
    void SetupAuthenticationClient() override;
    void SetupAuthenticationClient(AuthenticationClientType type);
    void OnCodeSent(const Text& authType, const Text& phone) override { listener_->OnCodeSent(authType, phone); }
    void OnCodeRead(const std::string& code) override { listener_->OnCodeRead(code); }
    Ref<IAuthenticationEventListener> GetEventListener() const override { return listener_; }
    void LoginOrRegisterUser(UserRegistrationRequest request) override;
    void OnVerificationFailed(const std::function<void()>& action) override;
    void SendOtpOnPhone(const std::string& phone, const std::string& locale) override;
    void UserNameSuggestion(const Text& userId, const Text& firstName, const Text& lastName,
                            std::function<void(const std::string&)> callback) override;
    void UpdateUser(const Text& userId, const AppUser& appUser, Callback callback) override;
    void StartAppleAuthentication(const AppleCredential& credential, const std::string& rawNonce,
                                  const std::string& country, const std::string& language) override;
    // Not const, as it keeps the country's setting once it has asked for it.
    bool IsUsingAlternateAuth() override;
    const UserRegistrationRequest& GetUserRegistrationRequest() const override { return lastRequest_; }
    onboarding::OnBoardingBi& GetOnBoardingBi() const override { return listener_->GetOnBoardingBi(); }

    /// Answers the listener in the server's place.
    void FailSignIn(const std::string& reason);

private:
    /// Made when the road has changed since the set-up.
    IAuthenticationClient& CurrentClient();
    /// The cloud platform's, else our server's; null without any.
    IAuthenticationClient* AnyClient() const { return (primaryClient_ ? primaryClient_ : secondaryClient_).get(); }
    void CountCodeRequest();
    void Initialize(Ref<Component> component, std::function<void(bool)> completion, int triesLeft);
    static Routine AfterPause(std::function<void()> action);

    void OnSignInAnswered(const api::NetworkResponse& response);
    void OnGuestAnswered();
    void ShowExistingAccountPopup();
    void OnConfirmRegistration();
    void OnCancelRegistration(const StrParams& popupParams);
    void UpdateExistingUserDetails() const;
    void Relaunch();
    // Static, so the button of the relaunch popup works without the manager.
    static void ConvertGuestAccount();

    // Can be null by the time the server answers, so the handlers of those answers check it first.
    Ref<IAuthenticationEventListener> listener_;
    // Code requests since the last reset, the first one included.
    int32_t requestCount_ = 0;
    // Empty when there is no code left to offer to the second client.
    std::string lastCode_;
    // Both may exist at once: IsUsingAlternateAuth decides which one serves, except where
    // AnyClient is enough.
    std::shared_ptr<IAuthenticationClient> primaryClient_, secondaryClient_;
    // Empty until IsUsingAlternateAuth first needs it; ResetAuthData leaves it alone.
    std::optional<bool> isFirebaseEnabled_;
    UserRegistrationRequest lastRequest_;
    // Held because the listener may get it only after a popup.
    api::NetworkResponse lastResponse_;
    // The handlers dereference its user unchecked, because OnSignInAnswered runs them only after
    // NamesUser has agreed.
    UserRegistrationResponse lastAnswer_;
    // Set when a guest's answer names another user; cleared by a cancel or by the relaunch itself.
    bool relaunchRequired_ = false;
    // Tells Relaunch that the player has already been asked, so it needs no popup of its own.
    bool relaunchPopupShown_ = false;
};

}
