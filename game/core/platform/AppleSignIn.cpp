/*
 * Supplies the default sign-in here, so the header needn't know FakeAppleSignIn.
 */
#include "game/core/platform/AppleSignIn.h"

#include "game/core/platform/FakeAppleSignIn.h"

namespace core {

Global<std::shared_ptr<AppleSignIn>> AppleSignIn::Current{
    []() -> std::shared_ptr<AppleSignIn> { return std::make_shared<FakeAppleSignIn>(); }};

}
