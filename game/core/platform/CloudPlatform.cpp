/*
 * Gives `CloudPlatform::Current` its default, a `FakeCloudPlatform`, which brings its own
 * settings, crash and sign-in fakes.
 */
#include "game/core/platform/CloudPlatform.h"

#include "game/core/platform/FakeCloudPlatform.h"

namespace core {

constinit Global<std::shared_ptr<CloudPlatform>> CloudPlatform::Current{
    []() -> std::shared_ptr<CloudPlatform> { return std::make_shared<FakeCloudPlatform>(); }};

}
