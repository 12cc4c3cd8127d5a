#pragma once

#include <memory>

#include "engine/app/Global.h"
#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace core {

ENUM(LocationStatus, Stopped, Initializing, Running, Failed)

/// The phone's own location service.
class ILocationReadings {
public:
    static constexpr const char* Permission = "android.permission.ACCESS_FINE_LOCATION";

    struct Position {
        float latitude = 0, longitude = 0;
    };

    virtual ~ILocationReadings() = default;
    virtual void Start(float accuracyMetres, float updateDistanceMetres) = 0;
    virtual void Stop() = 0;
    virtual LocationStatus Status() const = 0;
    /// While it is running.
    virtual Position LastPosition() const = 0;

    /// A stand-in unless the program puts the real one here.
    static Global<std::shared_ptr<ILocationReadings>> Current;
};

}
