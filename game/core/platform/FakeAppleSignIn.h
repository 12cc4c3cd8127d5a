#pragma once

#include <vector>

#include "game/core/platform/AppleSignIn.h"

namespace core {

/// Stands in for the sign-in with an Apple ID: not supported unless a test says so, and then it answers what its fields
/// say.
class FakeAppleSignIn : public AppleSignIn {
public:
    static constexpr int ErrorCode = 1000;

    /// The current app's, for a test to script.
    static std::shared_ptr<FakeAppleSignIn> Use();

    bool isSupported = false;
    /// None answers with an error.
    std::optional<CredentialState> state = CredentialState::NotFound;
    std::optional<AppleCredential> credential;
    std::string lastNonce;
    std::function<void()> revoke;

    bool IsSupported() const override { return isSupported; }
    void SetCredentialsRevokedCallback(std::function<void()> onRevoked) override { revoke = std::move(onRevoked); }
    void GetCredentialState(const std::string& userId, std::function<void(CredentialState)> onState,
                            OnError onError) override;
    void LoginWithAppleId(const std::string& nonce, OnCredential onCredential, OnError onError) override;
    void QuickLogin(const std::string& nonce, OnCredential onCredential, OnError onError) override {
        LoginWithAppleId(nonce, std::move(onCredential), std::move(onError));
    }
    void Update() override;

private:
    std::vector<std::function<void()>> pending_;
};

}
