/*
 * Checks when repeated calls come if frames don't fall on the beat, and that stopping the handle
 * ends them.
 */
#include "engine/routine/Calls.h"

#include "tests/support/Test.h"

using namespace engine;

TEST(Calls, ARepeatedOneKeepsItsBeatAndEndsWithItsHandle) {
    TestApp app;
    int calls = 0;
    Running beat = StartPersistent(CallEvery(1, [&] { ++calls; }));
    StartPersistent(CallAfter(31, [&] { beat.Stop(); }));
    for (int frame = 0; frame < 35; ++frame) app.Step(0.3);
    // After 10.5 seconds. Counting each second anew from the late frame would give a call every
    // 1.2 seconds, so 8.
    EXPECT_EQ(calls, 10);
    app.Step(19);
    app.Step(0.1);
    // The beats missed in the long frame are made up for by a single call.
    EXPECT_EQ(calls, 11);
    app.Step(2);
    app.Run(5);
    EXPECT_EQ(calls, 12);
}
