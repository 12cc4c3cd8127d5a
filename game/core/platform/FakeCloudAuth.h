#pragma once

#include <vector>

#include "game/Namespaces.h"
#include "game/core/platform/CloudAuth.h"

namespace core {

/// Stands in for the cloud platform's sign-in: answers what its fields say in the next frame. Unless told otherwise it
/// lets nobody in.
class FakeCloudAuth : public CloudAuth {
public:
    struct CodeRequest {
        std::string phone, resendToken;
    };

    /// With one, no code is sent.
    std::optional<std::string> phoneError;
    SignInResult signIn{.error = "no such account"};
    TokenResult identity{.error = "nobody is signed in"};
    std::vector<CodeRequest> codeRequests;
    std::vector<Credential> credentials;

    /// The n-th code has the id "verification-n" and the token "resend-n".
    void VerifyPhoneNumber(const std::string& phone, int timeoutMilliseconds, const std::string& resendToken,
                           PhoneCallbacks callbacks) override;
    void SignInWithCredential(const Credential& credential, std::function<void(const SignInResult&)> done) override;
    void GetIdentityToken(const User& user, bool forceRefresh, std::function<void(const TokenResult&)> done) override;
};

}
