/*
 * Makes `FakeAttribution` the default behind `Attribution::Current`, for programs that assign
 * nothing else.
 */
#include "game/core/platform/Attribution.h"

#include "game/core/platform/FakeAttribution.h"

namespace core {

constinit Global<std::shared_ptr<Attribution>> Attribution::Current{
    []() -> std::shared_ptr<Attribution> { return std::make_shared<FakeAttribution>(); }};

}
