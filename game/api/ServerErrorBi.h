#pragma once

#include <string>

#include "game/api/NetworkResponse.h"
#include "game/bi/BiEvent.h"

namespace api {

/// Tells analytics about a server call that failed.
class ServerErrorBi : public bi::BiEvent {
public:
    ServerErrorBi();
    void SendServerErrorBi(const std::string& apiUrl, const NetworkResponse& response, const std::string& payloadData,
                           const std::string& triggerSource);
};

}
