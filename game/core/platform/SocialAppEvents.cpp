/*
 * Gives `SocialAppEvents::Current` a default that writes events down as text and sends nothing.
 */
#include "game/core/platform/SocialAppEvents.h"

#include "game/core/platform/FakeSocialAppEvents.h"

namespace core {

constinit Global<std::shared_ptr<SocialAppEvents>> SocialAppEvents::Current{
    []() -> std::shared_ptr<SocialAppEvents> { return std::make_shared<FakeSocialAppEvents>(); }};

}
