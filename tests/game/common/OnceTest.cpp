/*
 * Checks that a callback wrapped in Once runs a single time however many copies are called, and
 * runs by itself in the next frame if its last owner goes without calling it.
 */
#include "game/common/lifetime/Once.h"

#include "tests/support/Test.h"

using namespace engine;
using common::Once;

TEST(Once, RunsOnceHoweverOftenItsCopiesAreCalled) {
    TestApp app;
    int calls = 0;
    {
        Once done([&] { ++calls; });
        Once copy = done;
        done();
        copy();
        EXPECT_EQ(calls, 1);
    }
    app.Step(0);
    EXPECT_EQ(calls, 1);
}

TEST(Once, RunsAfterItsLastOwnerHasGoneButNotWhenTheAppEnds) {
    int calls = 0;
    {
        TestApp app;
        static Global<Once> kept;
        *kept = Once([&] { calls += 10; });
        // The temporary is gone after this statement, and its callback waits for the next frame. A
        // final count of 1 and not 11 shows that the kept one was dropped with the app.
        Once([&] { ++calls; }).IsPending();
        EXPECT_EQ(calls, 0);
        app.Step(0);
    }
    EXPECT_EQ(calls, 1);
}
