#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace api {

/// A field of a request that the server didn't accept.
struct InvalidParam {
    std::string errorCode;
    std::string field;
    std::string reason;
    std::string location;
    std::string detail;
    std::string displayJson;
    std::string extraInfoUrl;
};
RECORD(InvalidParam, errorCode, field, reason, location, detail, displayJson, extraInfoUrl)

/// What the server says about a call that it refused.
struct GenericErrorParam {
    int32_t httpStatusCode = 0;
    std::string errorCode;
    std::string detail;
    std::string displayJson;
    std::vector<InvalidParam> invalidParams;
};
RECORD(GenericErrorParam, httpStatusCode, errorCode, detail, displayJson, invalidParams)

}
