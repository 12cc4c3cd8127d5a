#pragma once

#include <string>

#include "engine/routine/Routine.h"
#include "game/api/NetworkResponse.h"

namespace spinner {

/// Where the wheel's screen gets its campaign and its results. When a routine has ended, `NetworkResponse` and the
/// models hold the outcome.
class ISpinnerDriver {
public:
    virtual ~ISpinnerDriver() = default;

    virtual Routine GetConfig(std::string location) = 0;
    /// Asks for the slot.
    virtual Routine Spin(std::string location, bool isFree, bool isAdSpin) = 0;
    /// Has that slot credited.
    virtual Routine SetResult(std::string location, bool isFree, bool isAdSpin) = 0;

    /// Of the last call.
    api::NetworkResponse NetworkResponse;
};

}
