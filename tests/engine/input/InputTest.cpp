/*
 * Checks that touches and keys show up frame by frame. Presses, moves and releases wait for the
 * next Step, and a press and release that arrive together are spread over two frames, so a quick
 * tap still shows. Position follows the first finger.
 */
#include "engine/input/Input.h"

#include "tests/support/Test.h"

using namespace engine;

TEST(Input, ShowsAFingerInEachPhaseForAFrame) {
    TestApp app;
    Input& input = *Input::Current;
    input.Press({10, 20});
    EXPECT_FALSE(input.Pressed());
    // Faster than the frames: the release still comes a frame after the press.
    input.Release({13, 24});

    app.Step(0);
    EXPECT_TRUE(input.Pressed() && input.Held() && !input.Released());
    EXPECT_EQ(input.Position(), Vec2(10, 20));
    app.Step(0);
    EXPECT_TRUE(!input.Pressed() && !input.Held() && input.Released());
    // The finger went from (10, 20) to (13, 24).
    EXPECT_EQ(input.Delta(), Vec2(3, 4));
    app.Step(0);
    EXPECT_TRUE(!input.Held() && !input.Released());
    EXPECT_TRUE(input.Touches().empty());
    // The last position stays readable after the finger has gone.
    EXPECT_EQ(input.Position(), Vec2(13, 24));
}

TEST(Input, FollowsSeveralFingers) {
    TestApp app;
    Input& input = *Input::Current;
    input.Press({1, 1}, 0);
    input.Press({2, 2}, 1);
    app.Step(0);
    // Moves finger 1 alone, so finger 0 must turn from its press to Still.
    input.Move({5, 2}, 1);
    app.Step(0);
    ASSERT_EQ(input.Touches().size(), 2u);
    EXPECT_EQ(input.Touches()[0].phase, Touch::Phase::Still);
    EXPECT_EQ(input.Touches()[1].phase, Touch::Phase::Moved);
    EXPECT_EQ(input.Touches()[1].delta, Vec2(3, 0));
    EXPECT_EQ(input.Position(), Vec2(1, 1));
}

TEST(Input, ShowsAKeyInEachPhaseForAFrame) {
    TestApp app;
    Input& input = *Input::Current;
    input.Press(Key::Escape);
    input.Release(Key::Escape);
    app.Step(0);
    EXPECT_TRUE(input.Pressed(Key::Escape) && input.Held(Key::Escape));
    EXPECT_FALSE(input.Pressed(Key::Left));
    app.Step(0);
    EXPECT_TRUE(input.Released(Key::Escape) && !input.Held(Key::Escape));
    app.Step(0);
    EXPECT_FALSE(input.Released(Key::Escape));
}
