#pragma once

#include <string>

#include "engine/web/WebHeaders.h"

namespace engine {

struct WebResponse {
    int status = 0; // 0: no complete answer came from a server, and `error` says why
    std::string error;
    WebHeaders headers;
    std::string body;

    bool IsSuccess() const { return status >= 200 && status < 300; }
    /// Why it is no success.
    std::string Failure() const { return status == 0 ? error : "The server answered " + std::to_string(status); }
};

}
