/*
 * Checks how a quality level is chosen at the moment a PerformanceManager is added to an object:
 * from the device's memory and model, unless a level is already stored. The choice is read back
 * both from the manager and from the graphics settings.
 */
#include "engine/device/Device.h"
#include "engine/render/GraphicsSettings.h"
#include "game/core/device/PerformanceManager.h"
#include "game/core/storage/ReaderWriter.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;

TEST(PerformanceManager, ChoosesTheLevelByMemory) {
    using enum DevicePerformanceLevel;
    struct Case {
        int memory;
        const char* model;
        DevicePerformanceLevel level;
    };
    // The limits are not alike: 2048 still counts as Low, but 4096 is already High and 8193 is the
    // first VeryHigh. The model can outweigh memory, as "iPad Pro" with 12288 gets Medium.
    for (const Case& one : {Case{2048, "", Low}, Case{2049, "", Medium}, Case{4095, "", Medium}, Case{4096, "", High},
                            Case{8192, "iPad", High}, Case{8193, "", VeryHigh}, Case{12288, "iPad Pro", Medium}}) {
        TestApp app;
        Device::Current->memory = one.memory;
        Device::Current->model = one.model;
        SceneObject::Make()->Add<PerformanceManager>();
        EXPECT_EQ(PerformanceManager::PerformanceLevel(), one.level) << one.memory;
        EXPECT_EQ(GraphicsSettings::Current->qualityLevel, static_cast<int>(one.level));
    }
}

TEST(PerformanceManager, AStoredLevelCountsMore) {
    TestApp app;
    ReaderWriter::SetInt("QualityLevel", 0);
    SceneObject::Make()->Add<PerformanceManager>()->SetPerformanceLevel(DevicePerformanceLevel::Ultra);
    EXPECT_EQ(GraphicsSettings::Current->qualityLevel, 5);
    // Setting Ultra reached the graphics settings but not the stored value, so a second manager
    // reads 0 again and starts at VeryLow.
    SceneObject::Make()->Add<PerformanceManager>();
    EXPECT_EQ(PerformanceManager::PerformanceLevel(), DevicePerformanceLevel::VeryLow);
}
