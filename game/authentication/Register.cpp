#include "game/authentication/Register.h"

#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/UserService.h"

namespace authentication {

void Register() {
    auto* tokens = AccessAndRefreshTokenUseCase::Instance();
    api::NetworkManager::OnUnauthorized->Add(tokens, &AccessAndRefreshTokenUseCase::OnUnauthorized);
    UserService::SendLogout = [tokens](std::function<void()> done) {
        tokens->LogoutUser([done](const api::NetworkResponse&) { done(); });
    };
}

}
