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

    /// The server has told what became of the request. Without an answer, or when it failed, it may have done it or
    /// not. With a token that has run out it hasn't looked whether an earlier try was done; that is renewed meanwhile.
    bool IsSettled() const { return responseCode > 0 && responseCode < 500 && responseCode != 401; }
    /// Asking again would change nothing.
    bool IsRefused() const { return IsSettled() && responseCode >= 400; }
};

}
