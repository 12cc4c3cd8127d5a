/*
 * Picks a performance level when the component is created and writes it to the engine's graphics
 * settings. A stored QualityLevel wins; without one, memory and model decide. SetPerformanceLevel
 * records the level and applies it, while SetQualityLevel applies it without recording.
 */
#include "game/core/device/PerformanceManager.h"

#include "engine/device/Device.h"
#include "engine/render/GraphicsSettings.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/storage/ReaderWriter.h"

namespace core {

namespace {

DevicePerformanceLevel LevelFor(int memory, std::string_view model) {
    using enum DevicePerformanceLevel;
    // The bounds 2048 and 8192 belong to the lower level, 4096 to the higher: 2048 gives Low, 3000
    // Medium, 4096 and 8192 High.
    if (memory <= 2048) return Low;
    if (memory < 4096) return Medium;
    if (memory <= 8192) return High;
    // Only above 8192 does the model matter.
    return ContainsIgnoreCase(model, "ipad") ? Medium : VeryHigh;
}

}

void PerformanceManager::OnCreated() {
    Instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
    // Nobody here writes it: it overrides the choice from outside.
    int stored = ReaderWriter::GetInt("QualityLevel", -1);
    if (stored == -1)
        AutoSetPerformanceLevel();
    else
        SetPerformanceLevel(static_cast<DevicePerformanceLevel>(stored));
}

void PerformanceManager::SetPerformanceLevel(DevicePerformanceLevel level) {
    performanceLevel_ = level;
    SetQualityLevel(level);
}

void PerformanceManager::AutoSetPerformanceLevel() {
    SetPerformanceLevel(LevelFor(Device::Current->memory, Device::Current->model));
}

void PerformanceManager::SetQualityLevel(DevicePerformanceLevel level) {
    CustomLogger::LogWarning("Setting quality level: " + EnumName(level));
    GraphicsSettings::Current->qualityLevel = static_cast<int>(level);
}

}
