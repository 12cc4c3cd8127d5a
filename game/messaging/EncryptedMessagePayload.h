#pragma once

#include <string>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace messaging {

/// The envelope of a message to the server: its cipher text and the vector, both Base64.
struct EncryptedMessagePayload {
    std::string msg;
    std::string iv;
};
RECORD(EncryptedMessagePayload, msg, iv)

}
