#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/api/NetworkManager.h"
#include "game/authentication/NewJwtDto.h"
#include "game/common/lifetime/Singleton.h"

namespace common {
class Timer;
}

namespace authentication {

/// Keeps the signed-in user's tokens valid: renews them before they expire and when the server refuses them, and ends
/// the session with the server.
///
/// One renewal runs at a time; who asks meanwhile gets its answer. Fresh tokens are kept for a while, unless the
/// server's key has changed.
class AccessAndRefreshTokenUseCase : public Singleton<AccessAndRefreshTokenUseCase> {
public:
    using Completion = std::function<void(bool)>;

    static constexpr int SecondsBeforeExpiry = 300;
    static constexpr int SecondsBetweenRenewals = 30;

    /// The completion comes once and tells whether the tokens are new.
    void NewAccessAndRefreshToken(Completion completion = nullptr);
    /// Plans the next renewal of these tokens.
    void RefreshAccessToken(const NewJwtDto& tokens);
    /// One at a time: further calls do nothing until it is answered.
    void LogoutUser(api::NetworkManager::Callback callback);
    /// Logs the user out when the server refused the renewal.
    void HandleStatusCode(int64_t statusCode, const Completion& completion);

    /// The server would refuse a call now, but new tokens are on their way.
    bool IsReplacingExpiredTokens() const { return !renewal_.expired() && HaveTokensExpired(); }

    /// For a server call that was refused.
    void OnUnauthorized() { NewAccessAndRefreshToken(); }

private:
    struct Renewal;

    static bool HaveTokensExpired();
    bool AreTokensFresh(const std::string& serverKey) const;
    void OnAnswered(const Renewal& renewal, const api::NetworkResponse& response);
    bool Keep(const Renewal& renewal, const std::string& answer);

    // Alive as long as their calls are, so a call that is dropped blocks nothing.
    std::weak_ptr<Renewal> renewal_;
    std::weak_ptr<void> logout_;

    std::string serverKey_;
    double freshUntil_ = 0;
    std::shared_ptr<Timer> timer_;
};

}
