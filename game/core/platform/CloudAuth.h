#pragma once

#include <functional>
#include <optional>
#include <string>

namespace core {

/// The cloud platform's sign-in. All callbacks arrive on the main thread. Never log a credential or a token.
class CloudAuth {
public:
    static constexpr const char* PhoneProvider = "phone";
    static constexpr const char* AppleProvider = "apple.com";

    struct PhoneCallbacks {
        std::function<void(const std::string& verificationId, const std::string& resendToken)> codeSent;
        std::function<void(const std::string& error)> verificationFailed;
        std::function<void()> verificationCompleted;
        std::function<void()> codeAutoRetrievalTimeOut;
    };
    struct Credential {
        std::string provider;
        /// The provider's identity token; for a phone, the verification id.
        std::string token;
        std::string rawNonce;
        /// The provider's authorization code; for a phone, what the player entered.
        std::string code;
    };
    struct User {
        std::string id, displayName, phoneNumber, email;
    };
    struct SignInResult {
        /// None when it failed or was cancelled.
        std::optional<User> user;
        bool isCancelled = false;
        std::string error;
    };
    struct TokenResult {
        std::optional<std::string> token;
        std::string error;
    };

    virtual ~CloudAuth() = default;
    /// Sends a code to the phone.
    virtual void VerifyPhoneNumber(const std::string& phone, int timeoutMilliseconds, const std::string& resendToken,
                                   PhoneCallbacks callbacks) = 0;
    virtual void SignInWithCredential(const Credential& credential, std::function<void(const SignInResult&)> done) = 0;
    virtual void GetIdentityToken(const User& user, bool forceRefresh,
                                  std::function<void(const TokenResult&)> done) = 0;
};

}
