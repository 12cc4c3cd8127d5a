/*
 * Checks rounding, rotations made from angles and directions, vector slerp and colours read from
 * HTML texts. Forward is +z; a yaw of 90 degrees turns it to +x and a pitch of 90 degrees turns it
 * down to -y.
 */
#include "engine/math/Math.h"

#include "engine/math/Color.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

void ExpectNear(Vec3 actual, Vec3 expected) {
    EXPECT_LT(glm::length(actual - expected), 1e-3f) << actual.x << " " << actual.y << " " << actual.z;
}

}

TEST(Math, HalvesRoundToTheEvenNeighbour) {
    for (auto [value, expected] : {std::pair{0.5f, 0}, {1.5f, 2}, {2.5f, 2}, {-0.5f, 0}, {-1.5f, -2}, {2.51f, 3}})
        EXPECT_EQ(RoundToInt(value), expected) << value;
}

TEST(Math, AYawTurnsForwardTowardsTheRight) {
    ExpectNear(FromEuler({0, 90, 0}) * Vec3(0, 0, 1), {1, 0, 0});
    ExpectNear(FromEuler({90, 0, 0}) * Vec3(0, 0, 1), {0, -1, 0});
}

TEST(Math, EulerAnglesComeBack) {
    for (Vec3 angles : {Vec3{10, 200, 30}, Vec3{0, 0, 90}, Vec3{350, 5, 355}, Vec3{90, 40, 0}}) {
        Quat rotation = FromEuler(angles);
        Quat again = FromEuler(ToEuler(rotation));
        // The angles themselves may come back different, and q and -q are the same turn, so the
        // absolute dot product is compared.
        EXPECT_GT(std::abs(glm::dot(rotation, again)), 0.9999f) << angles.x << " " << angles.y << " " << angles.z;
    }
}

TEST(Math, LookRotationPointsForwardThere) {
    for (Vec3 direction : {Vec3{1, 0, 0}, Vec3{0, 1, 0}, Vec3{0, -1, 0}, Vec3{1, 2, -3}})
        ExpectNear(LookRotation(direction) * Vec3(0, 0, 1), glm::normalize(direction));
}

TEST(Math, VectorSlerpKeepsTheArc) {
    // Length and direction are blended apart: 2 and 4 give 3, halfway between x and z.
    ExpectNear(Slerp(Vec3{2, 0, 0}, Vec3{0, 0, 4}, 0.5f), Vec3{3, 0, 3} / std::sqrt(2.0f));
    // Opposite vectors have no single arc between them, so the length alone is checked.
    EXPECT_NEAR(glm::length(Slerp(Vec3{1, 0, 0}, Vec3{-1, 0, 0}, 0.5f)), 1.0f, 1e-4f);
}

TEST(Color, HtmlTexts) {
    Color color;
    EXPECT_TRUE(Color::FromHtml("#FF8000", color));
    EXPECT_EQ(color.ToHtmlRgba(), "FF8000FF");
    // The short form doubles each digit: 0F08 becomes 00FF0088.
    EXPECT_TRUE(Color::FromHtml("#0F08", color));
    EXPECT_EQ(color.ToHtmlRgba(), "00FF0088");
    for (auto wrong : {"", "#12", "FF8000", "#GG0000", "no-colour"}) {
        EXPECT_FALSE(Color::FromHtml(wrong, color)) << wrong;
        EXPECT_EQ(color, (Color{0, 0, 0, 0})) << wrong;
    }
}
