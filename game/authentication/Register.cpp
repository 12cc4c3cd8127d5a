#include "game/authentication/Register.h"

#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/UserService.h"
#include "game/core/device/DeviceUtils.h"

namespace authentication {

void Register() {
    DeviceUtils::GetUserId->Add(&UserService::GetUserId);
    auto* tokens = AccessAndRefreshTokenUseCase::Instance();
    api::NetworkManager::OnUnauthorized->Add(tokens, &AccessAndRefreshTokenUseCase::OnUnauthorized);
    UserService::SendLogout = [tokens](std::function<void()> done) {
        tokens->LogoutUser([done](const api::NetworkResponse&) { done(); });
    };
}

}
