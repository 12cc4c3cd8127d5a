#pragma once

#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace authentication {

/// Asks for new tokens, bound to the session key: see `UserEncryptedKey`.
struct RenewTokensRequest {
    std::string key;
    std::string keyId;
};
RECORD(RenewTokensRequest, key, keyId)

}
