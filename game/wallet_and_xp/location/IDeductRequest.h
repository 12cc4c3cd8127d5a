#pragma once

#include <string>

namespace splash {

/// An entry fee that waits to be deducted, as far as it reports why it wasn't.
class IDeductRequest {
public:
    virtual ~IDeductRequest() = default;
    virtual void SendInRestrictedAreaEvent() = 0;
    virtual void SendAgeRequirementEvent(const std::string& title, const std::string& message) = 0;
};

}
