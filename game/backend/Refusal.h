#pragma once

#include "engine/web/WebResponse.h"
#include "game/Namespaces.h"

namespace backend {

/// Thrown by a route that won't do what is asked. The phone reads the answer as an `api::GenericErrorParam`.
struct Refusal {
    int status = 400;
    std::string errorCode;
    /// The player may get to read it.
    std::string detail;
    /// The request's field that is at fault, if one is.
    std::string field;

    /// For what nobody has foreseen.
    static Refusal Failure() { return {500, "internal_error", "Something went wrong."}; }

    WebResponse ToAnswer() const;
};

}
