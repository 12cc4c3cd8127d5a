/*
 * Makes a fake the default for ILocationReadings::Current; Use replaces it with a fresh one and
 * returns it for scripting.
 */
#include "game/core/device/FakeLocationReadings.h"

namespace core {

Global<std::shared_ptr<ILocationReadings>> ILocationReadings::Current{
    []() -> std::shared_ptr<ILocationReadings> { return std::make_shared<FakeLocationReadings>(); }};

std::shared_ptr<FakeLocationReadings> FakeLocationReadings::Use() {
    auto readings = std::make_shared<FakeLocationReadings>();
    Current = readings;
    return readings;
}

}
