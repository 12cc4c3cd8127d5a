#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace core {

/// What a sign-in with an Apple ID gives. Never log it.
struct AppleCredential {
    struct Name {
        std::string givenName, familyName;
    };

    std::string userId;
    std::string identityToken;
    std::string authorizationCode;
    /// Only the first sign-in tells it.
    std::optional<Name> fullName;
    /// A quick log-in may also answer with a saved password.
    bool isAppleId = true;
};

/// The phone's own sign-in with an Apple ID. Its callbacks come within `Update`.
class AppleSignIn {
public:
    enum class CredentialState { Revoked, Authorized, NotFound };
    using OnCredential = std::function<void(const AppleCredential&)>;
    using OnError = std::function<void(int errorCode)>;

    virtual ~AppleSignIn() = default;
    virtual bool IsSupported() const = 0;
    virtual void SetCredentialsRevokedCallback(std::function<void()> onRevoked) = 0;
    virtual void GetCredentialState(const std::string& userId, std::function<void(CredentialState)> onState,
                                    OnError onError) = 0;
    /// Asks the player, also for the full name and the e-mail address.
    virtual void LoginWithAppleId(const std::string& nonce, OnCredential onCredential, OnError onError) = 0;
    /// With an account that was used before.
    virtual void QuickLogin(const std::string& nonce, OnCredential onCredential, OnError onError) = 0;
    virtual void Update() = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<AppleSignIn>> Current;
};

}
