#pragma once

#include "engine/event/Event.h"
#include "engine/input/Screen.h"
#include "engine/scene/SceneObject.h"

namespace match {

/// Tells when the device is held differently. Turns to landscape don't count.
class DeviceManager : public engine::Component {
public:
    static inline engine::Global<engine::Event<engine::Orientation>> OnOrientationChange;
    /// Seconds between two looks.
    static inline engine::Global<float> CheckDelay{[] { return 0.5f; }};
    /// In pixels, as the watch began.
    static inline engine::Global<engine::Vec2> resolution;
    static inline engine::Global<engine::Orientation> orientation;
    static inline engine::Global<bool> isAlive{[] { return true; }};

    void OnStart() override;
    void OnDestroyed() override { isAlive = false; }

private:
    engine::Routine CheckForChange();
};

}
