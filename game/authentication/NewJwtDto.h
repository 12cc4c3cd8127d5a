#pragma once

#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// The signed-in user's tokens. All are credentials: never log them.
struct NewJwtDto {
    /// For every server call but the renewal.
    std::string jwtToken;
    /// For the real-time channel; bound to the session key.
    std::string accessTokenWithKey;
    /// For the renewal alone.
    std::string refreshToken;
};
RECORD(NewJwtDto, jwtToken, accessTokenWithKey, refreshToken)

}
