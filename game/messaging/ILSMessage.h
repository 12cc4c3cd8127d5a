#pragma once

#include <string>

namespace messaging {

/// A message from the app to the real-time server.
class ILSMessage {
public:
    virtual ~ILSMessage() = default;
    virtual std::string GetCommand() const = 0;
    virtual std::string GetUserId() const = 0;
    /// The whole message; only this travels.
    virtual std::string GetJsonString() const = 0;
};

}
