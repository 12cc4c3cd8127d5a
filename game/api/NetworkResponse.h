#pragma once

#include <cstdint>
#include <string>

#include "game/Namespaces.h"

namespace api {

/// How a server call ended.
struct NetworkResponse {
    /// A server answered with a status from 200 to 299.
    bool isSuccess = false;
    /// The status; 0 when no server answered.
    int64_t responseCode = 0;
    /// The answer's body; why there was none when no server answered.
    std::string data;
};

}
