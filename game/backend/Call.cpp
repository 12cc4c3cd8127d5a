/*
 * Reads the parts of a request that handlers ask for. An absent text comes back empty; only a
 * missing request id ends the call, with a Refusal that Router turns into a 400 answer.
 */
#include "game/backend/Call.h"

#include "engine/text/Query.h"
#include "engine/web/WebServer.h"
#include "game/api/QueryUtil.h"

namespace backend {

std::string Call::Query(std::string_view key) const {
    std::vector<std::string> values = api::QueryUtil::GetProperties(request.url).Get(key);
    // When a key is given several times, the first value counts.
    return values.empty() ? "" : DecodeQuery(values.front());
}

std::string Call::RequestId() const {
    std::string id = Query("requestId");
    if (id.empty()) throw Refusal{400, "invalid_request", "The request has no id."};
    return id;
}

std::string Call::Token() const {
    const std::string* token = request.headers.Find(TokenHeader);
    return token ? *token : "";
}

std::string Call::Peer() const {
    const std::string* peer = request.headers.Find(WebServer::PeerHeader);
    return peer ? *peer : "";
}

}
