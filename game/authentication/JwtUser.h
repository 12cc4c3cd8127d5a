#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// Whom a token was made for.
struct JwtUser {
    std::string appId;
    std::string userId;
    std::string key;
    /// It is a refresh token.
    bool rt = false;
};
RECORD(JwtUser, appId, userId, key, rt)

/// What a token says about itself.
struct JwtUserData {
    JwtUser user;
    /// Until it expires, by the server's clock; negative once it has.
    int64_t secondsLeft = 0;
};

/// None for a text that is no such token. Whether it is genuine is the server's affair.
std::optional<JwtUserData> GetJwtUserData(std::string_view token);

}
