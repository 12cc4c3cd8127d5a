/*
 * Reads user and expiry from the middle one of a token's three dot-separated parts, which is
 * Base64URL-encoded JSON, without checking the signature.
 */
#include "game/authentication/JwtUser.h"

#include "engine/crypto/Bytes.h"
#include "game/core/time/TimeUtility.h"

namespace authentication {

std::optional<JwtUserData> GetJwtUserData(std::string_view token) {
    std::vector<std::string> parts = Split(token, ".");
    if (parts.size() != 3) return {};
    try {
        Json payload = Json::Parse(AsText(Base64UrlDecode(parts[1])));
        int64_t expiry = 0;
        if (!payload["exp"].Get(expiry)) return {};
        // With an expiry of 1000 and a server time of 940, 60 seconds are left.
        return JwtUserData{FromJson<JwtUser>(payload["jwtUser"].AsText()), expiry - TimeUtility::GetServerTime()};
    } catch (const std::runtime_error&) {
        return {};
    }
}

}
