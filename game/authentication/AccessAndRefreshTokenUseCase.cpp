/*
 * Renews the user's tokens and ends the user's session at the server. A renewal runs from
 * NewAccessAndRefreshToken to OnAnswered; there Keep stores the new tokens and RefreshAccessToken
 * sets the timer that starts the next renewal. The Renewal object remembers the user, tokens and
 * server key from the start, so that the answer can be checked against the present ones. The
 * request's callback owns that object, while the class holds a weak pointer to see whether a
 * renewal is running.
 */
#include "game/authentication/AccessAndRefreshTokenUseCase.h"

#include "game/api/AppModule.h"
#include "game/authentication/JwtUser.h"
#include "game/authentication/RenewTokensRequest.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/Timer.h"

namespace authentication {

using api::AppModule;
using api::NetworkManager;
using api::NetworkResponse;
using api::WebRequestMethod;

namespace {

constexpr const char* Tag = "Security";

}

struct AccessAndRefreshTokenUseCase::Renewal {
    Text userId;
    std::string serverKey;
    std::vector<Completion> completions;
    // IsOvertaken compares this pointer, not the contents. Holding it also keeps the address from
    // being reused by newer tokens.
    std::shared_ptr<const NewJwtDto> tokens = UserService::GetRenewedJwtDto();

    /// The same user has signed in anew meanwhile: the answer is about a session that is over.
    bool IsOvertaken() const { return UserService::GetUserId() == userId && UserService::GetRenewedJwtDto() != tokens; }

    void Complete(bool success) const {
        for (const Completion& completion : completions)
            if (completion) Guarded(Tag, [&] { completion(success); });
    }
};

void AccessAndRefreshTokenUseCase::NewAccessAndRefreshToken(Completion completion) {
    if (auto running = renewal_.lock()) {
        running->completions.push_back(std::move(completion));
        return;
    }
    auto renewal = std::make_shared<Renewal>(UserService::GetUserId(), (*UserEncryptedKey::GetServerPublicKey)(),
                                             std::vector{std::move(completion)});
    // Users who aren't registered, and a log-out under way, get false at once without a request.
    if (!UserService::IsRegisteredUser() || !logout_.expired()) return renewal->Complete(false);
    // Reports true although nothing is sent: the stored tokens are recent enough.
    if (AreTokensFresh(renewal->serverKey)) return renewal->Complete(true);

    RenewTokensRequest request;
    try {
        auto [key, keyId] = UserEncryptedKey::GetEncryptedKeyAndId(renewal->serverKey);
        request = {key, keyId};
    } catch (const std::exception& error) {
        CustomLogger::LogError(Tag, fmt::format("No renewal of the tokens: {}", error.what()));
        return renewal->Complete(false);
    }
    // Registered only after the early returns: a completion run by one of them may ask for tokens
    // again, and would otherwise be added to the list that Complete is walking.
    renewal_ = renewal;
    NetworkManager::Instance->StartWebRequest(
        AppModule::GetBaseAPIUrl("user-management/newAccessAndRefreshToken"), WebRequestMethod::POST, request,
        [this, renewal](const NetworkResponse& response) { OnAnswered(*renewal, response); }, {},
        Constant::API_SOURCE_USER_MANAGEMENT, api::Privacy::Sensitive);
}

// A missing or unreadable token doesn't count as expired.
bool AccessAndRefreshTokenUseCase::HaveTokensExpired() {
    auto tokens = UserService::GetRenewedJwtDto();
    std::optional<JwtUserData> token = tokens ? GetJwtUserData(tokens->accessTokenWithKey) : std::nullopt;
    return token && token->secondsLeft <= 0;
}

// The phone may have slept meanwhile, which the real time of the app doesn't count.
bool AccessAndRefreshTokenUseCase::AreTokensFresh(const std::string& serverKey) const {
    // After a renewal at second 100 the tokens are fresh until 130, unless the server's key
    // changes or the access token expires first.
    return Time().realTime < freshUntil_ && serverKey == serverKey_ && !HaveTokensExpired();
}

void AccessAndRefreshTokenUseCase::OnAnswered(const Renewal& renewal, const NetworkResponse& response) {
    // Must come before the completions run. The callback still holds the renewal, so a completion
    // asking for tokens would join this finished one and change its list during the walk.
    renewal_.reset();
    // The newer sign-in brought its own tokens, so the waiting callers hear true and this answer
    // is dropped.
    if (renewal.IsOvertaken()) return renewal.Complete(true);
    bool isKept = response.isSuccess && Keep(renewal, response.data);
    // A successful answer that couldn't be kept is passed on as 0, since 200 would tell the
    // callers that they have new tokens.
    HandleStatusCode(response.isSuccess && !isKept ? 0 : response.responseCode,
                     [&](bool success) { renewal.Complete(success); });
    // The key changed while the request ran. AreTokensFresh compares it with the key just used, so
    // this second renewal isn't skipped as too early.
    if (isKept && (*UserEncryptedKey::GetServerPublicKey)() != renewal.serverKey) NewAccessAndRefreshToken();
}

bool AccessAndRefreshTokenUseCase::Keep(const Renewal& renewal, const std::string& answer) {
    NewJwtDto tokens;
    if (!TryReadJson(answer, tokens) || tokens.jwtToken.empty()) {
        CustomLogger::LogError(Tag, "The renewal's answer holds no tokens");
        return false;
    }
    // They may have signed out meanwhile.
    if (UserService::GetUserId() != renewal.userId) return false;
    // Both are set before RefreshAccessToken, which reads freshUntil_ to find the shortest wait.
    serverKey_ = renewal.serverKey;
    freshUntil_ = Time().realTime + SecondsBetweenRenewals;
    UserService::SaveRenewedJwtDto(tokens);
    RefreshAccessToken(tokens);
    return true;
}

void AccessAndRefreshTokenUseCase::HandleStatusCode(int64_t statusCode, const Completion& completion) {
    if (statusCode == 401) UserService::LogOutUser();
    if (completion) completion(statusCode == 200);
}

void AccessAndRefreshTokenUseCase::RefreshAccessToken(const NewJwtDto& tokens) {
    std::optional<JwtUserData> token = GetJwtUserData(tokens.accessTokenWithKey);
    // A refresh token or an unreadable one plans nothing and leaves an existing timer as it is.
    if (!token || token->user.rt) return;
    auto wait = static_cast<float>(token->secondsLeft - SecondsBeforeExpiry);
    // Rounded up so the timer doesn't end while the tokens still count as fresh; that renewal
    // would be skipped and no further one planned. With 3600 seconds left the wait is 3300; with
    // 200 left it is -100, so a fresh span of 30 decides.
    auto fresh = static_cast<float>(std::ceil(freshUntil_ - Time().realTime));
    if (timer_) timer_->EndTimer();
    timer_ = Timer::Get();
    timer_->StartTimer(std::max(wait, fresh), false, nullptr, [this] {
        NewAccessAndRefreshToken();
        CustomLogger::Log(Tag, " : access token about to expire, Refreshing");
    });
}

// The callback is called without a check, so it must not be empty.
void AccessAndRefreshTokenUseCase::LogoutUser(NetworkManager::Callback callback) {
    Text userId = UserService::GetUserId();
    if (userId.IsEmpty() || !logout_.expired()) return;
    // A mere marker: the request's callback owns it, and logout_ expires when that callback is
    // gone.
    auto logout = std::make_shared<char>();
    logout_ = logout;
    NetworkManager::Instance->StartWebRequest(
        AppModule::GetBaseAPIUrl(fmt::format("user-management/users/{}/logout", userId)), WebRequestMethod::POST,
        nullptr, [logout, callback = std::move(callback)](const NetworkResponse& response) { callback(response); }, {},
        Constant::API_SOURCE_USER_MANAGEMENT);
}

}
