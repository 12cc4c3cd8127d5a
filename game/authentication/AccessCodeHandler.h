#pragma once

#include <string>

#include "game/api/NetworkManager.h"
#include "game/common/lifetime/Singleton.h"

namespace onboarding {

/// The server's calls about invite codes. Their callers read the answers.
class AccessCodeHandler : public Singleton<AccessCodeHandler> {
public:
    using Callback = api::NetworkManager::Callback;

    /// The player's own codes: a list of `UserAccessCodeDto`.
    void FetchAccessCodes(Callback callback);
    /// "true" while the game is only for invited players.
    void FetchAccessCodeFlag(Callback callback);
    /// One `UserAccessCodeDto`.
    void ValidateAccessCode(const std::string& accessCode, Callback callback);
};

}
