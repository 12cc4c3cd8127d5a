/*
 * Gives `DeepLinks::Current` a default that knows only the links a test writes down.
 */
#include "game/core/platform/DeepLinks.h"

#include "game/core/platform/FakeDeepLinks.h"

namespace core {

constinit Global<std::shared_ptr<DeepLinks>> DeepLinks::Current{
    []() -> std::shared_ptr<DeepLinks> { return std::make_shared<FakeDeepLinks>(); }};

}
