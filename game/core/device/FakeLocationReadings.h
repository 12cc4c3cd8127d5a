#pragma once

#include "game/core/device/ILocationReadings.h"

namespace core {

/// Stands in for the phone's location service. Unless a test says otherwise, it finds no position.
class FakeLocationReadings : public ILocationReadings {
public:
    /// The current app's, for a test to script.
    static std::shared_ptr<FakeLocationReadings> Use();

    /// While it is started.
    LocationStatus status = LocationStatus::Failed;
    Position position;
    bool isStarted = false;

    void Start(float, float) override { isStarted = true; }
    void Stop() override { isStarted = false; }
    LocationStatus Status() const override { return isStarted ? status : LocationStatus::Stopped; }
    Position LastPosition() const override { return position; }
};

}
