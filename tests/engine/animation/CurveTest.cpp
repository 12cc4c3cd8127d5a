/*
 * Checks the values of curves and gradients at their keys, between them and beyond them, and what
 * empty ones answer.
 */
#include "engine/animation/Curve.h"

#include "engine/animation/Gradient.h"
#include "tests/support/Test.h"

using namespace engine;

TEST(Curve, RunsThroughItsKeys) {
    // Keys may come in any order. Beyond the ends the nearest key holds: -1 gives 1 and 9 gives 5.
    Curve curve({{2, 5}, {0, 1}, {1, 3}});
    EXPECT_EQ(curve.Length(), 2);
    for (auto [time, value] :
         std::initializer_list<std::pair<float, float>>{{-1, 1}, {0, 1}, {0.5f, 2}, {1, 3}, {9, 5}})
        EXPECT_FLOAT_EQ(curve.At(time), value) << time;
    // The line from (1, 0) to (5, 8) rises by 2 per unit, so it is at 2 when the time is 2.
    EXPECT_FLOAT_EQ(Curve::Line(1, 0, 5, 8).At(2), 2);
    EXPECT_EQ(Curve().At(1), 0);

    // An infinite tangent makes a step: the value stays 1 until the next key.
    float step = std::numeric_limits<float>::infinity();
    EXPECT_EQ(Curve({{0, 1, 0, step}, {1, 2}}).At(0.99f), 1);
}

TEST(Gradient, MixesColourAndOpacityByThemselves) {
    Gradient gradient;
    gradient.colorKeys = {{{1, 0, 0}, 0.5f}, {{0, 0, 1}, 1}};
    gradient.alphaKeys = {{0, 0}, {1, 0.5f}};
    EXPECT_EQ(gradient.At(0.25f), (Color{1, 0, 0, 0.5f}));
    // 0.75 is halfway between red at 0.5 and blue at 1, while the opacity has been 1 since its own
    // last key at 0.5.
    EXPECT_EQ(gradient.At(0.75f), (Color{0.5f, 0, 0.5f, 1}));
    EXPECT_EQ(Gradient().At(0.3f), Color());
}
