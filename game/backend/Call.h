#pragma once

#include "engine/data/Record.h"
#include "engine/web/WebRequest.h"
#include "game/backend/Refusal.h"
#include "game/backend/Session.h"

namespace backend {

/// A request as its route gets it.
struct Call {
    static constexpr const char* TokenHeader = "QEL-USER-AUTH-TOKEN";

    const WebRequest& request;
    /// What stood in the path where the route has "{name}", decoded.
    OrderedMap<std::string, std::string> path;
    /// Who is calling; empty on a route that is open to anybody.
    Session session;

    /// Decoded; empty when absent.
    std::string Query(std::string_view key) const;
    /// Names a purchase, so that it is booked once however often it is asked for. Refuses a call without one.
    std::string RequestId() const;
    /// Empty when absent.
    std::string Token() const;
    /// The caller's address.
    std::string Peer() const;

    /// Refuses a body that is no T.
    template <class T>
    T Body() const {
        T body{};
        if (!TryReadJson(request.body, body)) throw Refusal{400, "invalid_body", "The request could not be read."};
        return body;
    }
};

/// The answer 200 with a record, a list or a `Json`.
template <class T>
WebResponse Reply(const T& body) {
    return {.status = 200, .headers = {{"Content-Type", "application/json"}}, .body = WriteJson(body)};
}

}
