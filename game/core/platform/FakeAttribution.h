#pragma once

#include <optional>

#include "game/core/platform/Attribution.h"

namespace core {

/// Stands in for the service and remembers how it was started.
class FakeAttribution : public Attribution {
public:
    std::optional<Settings> started;
    std::string deviceId;

    void Start(const Settings& settings) override { started = settings; }
    bool IsEnabled() const override { return started.has_value(); }
    std::string DeviceId() const override { return deviceId; }
};

}
