/*
 * Gives `Engagement::Current` a default that records the profile and sends nothing.
 */
#include "game/core/platform/Engagement.h"

#include "game/core/platform/FakeEngagement.h"

namespace core {

constinit Global<std::shared_ptr<Engagement>> Engagement::Current{
    []() -> std::shared_ptr<Engagement> { return std::make_shared<FakeEngagement>(); }};

}
