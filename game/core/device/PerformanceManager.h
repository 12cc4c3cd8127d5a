#pragma once

#include "engine/app/Global.h"
#include "engine/data/Enum.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace core {

/// Also the numbers of the engine's quality levels.
ENUM(DevicePerformanceLevel, VeryLow, Low, Medium, High, VeryHigh, Ultra)

/// Decides at the start how much detail the device can afford.
class PerformanceManager : public Component {
public:
    static inline Global<Ref<PerformanceManager>> Instance;
    /// The lowest one until it was decided.
    static DevicePerformanceLevel PerformanceLevel() {
        return *Instance ? Instance->performanceLevel_ : DevicePerformanceLevel::VeryLow;
    }

    /// Holds for this run only.
    void SetPerformanceLevel(DevicePerformanceLevel level);
    void AutoSetPerformanceLevel();
    void SetQualityLevel(DevicePerformanceLevel level);

    void OnCreated() override;

private:
    DevicePerformanceLevel performanceLevel_ = DevicePerformanceLevel::VeryLow;
};

}
