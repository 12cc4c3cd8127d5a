#include "game/authentication/AccessAndRefreshTokenTask.h"

#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/JwtUser.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/authentication/UserService.h"
#include "game/common/logging/TimeProfiler.h"

namespace authentication {

namespace {

bool IsRefreshTokenExpired() {
    auto tokens = UserService::GetRenewedJwtDto();
    std::optional<JwtUserData> token = tokens ? GetJwtUserData(tokens->refreshToken) : std::nullopt;
    return token && token->user.rt && token->secondsLeft < 0;
}

}

Routine AccessAndRefreshTokenTask::Execute(Completion OnComplete) {
    TimeProfiler profiler("AccessAndRefreshTokenTask");
    profiler.Start();
    // Tokens without a user are of no use: nothing would answer a log-out.
    if (!UserService::GetUserId().IsEmpty() && IsRefreshTokenExpired()) {
        UserService::LogOutUser();
        co_return;
    }
    CheckAccessToken();
    co_await Until([this] { return isChecked_; });
    profiler.End();
    if (OnComplete) OnComplete(true);
}

// A renewal also brings the session key, which a full phone had no room for: without it he finds no opponent.
void AccessAndRefreshTokenTask::CheckAccessToken() {
    auto tokens = UserService::GetRenewedJwtDto();
    std::optional<JwtUserData> token = tokens ? GetJwtUserData(tokens->accessTokenWithKey) : std::nullopt;
    AccessAndRefreshTokenUseCase& useCase = *AccessAndRefreshTokenUseCase::Instance();
    bool isOld = token && token->secondsLeft < useCase.SecondsBeforeExpiry;
    if (token && !token->user.rt && (isOld || UserEncryptedKey::SessionKey().empty()))
        return useCase.NewAccessAndRefreshToken(WhileAlive(this, [this](bool) { isChecked_ = true; }));
    if (tokens) useCase.RefreshAccessToken(*tokens);
    isChecked_ = true;
}

}
