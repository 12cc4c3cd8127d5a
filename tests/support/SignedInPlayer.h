#pragma once

#include "engine/web/FakeWebClient.h"
#include "tests/support/Test.h"

/// A phone with the signed-in player "42" and a scripted server.
class SignedInPlayer : public testing::Test {
protected:
    SignedInPlayer();

    static void SetRemote(std::string_view key, std::string_view json);
    /// The method and what follows the user's id in the address of the last call.
    std::string LastCall() const;

    engine::TestApp app;
};
