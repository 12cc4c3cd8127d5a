/*
 * Checks that an image's mesh passes through the effect on its object, and that a disabled effect
 * has no part in it. The effect changes the corners in place, after the image has filled in their
 * positions and colours.
 */
#include "engine/ui/IMeshEffect.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "tests/support/Test.h"

using namespace engine;

namespace {

/// Red on the right.
struct Blush : Component, IMeshEffect {
    void ChangeMesh(std::vector<UiVertex>& corners) const override {
        for (auto& corner : corners)
            if (corner.position.x > 0) corner.color = {255, 0, 0, corner.color.a};
    }
};

}

TEST(Graphic, IsDrawnAsTheEffectsOnItsObjectSay) {
    TestApp app;
    auto canvas = MakeCanvas("canvas");
    auto image = MakeWidget<Image>("image", canvas->Owner(), {40, 20});
    image->color = {0, 1, 0, 0.2f};
    auto blush = image->Owner().Add<Blush>();
    auto corners = image->Mesh();
    ASSERT_EQ(corners.size(), 4);
    EXPECT_EQ(corners[1].position, Vec2(-20, 10));
    // An alpha of 0.2 is 51 of 255, and the effect keeps it.
    EXPECT_EQ(corners[1].color, (Pixel{0, 255, 0, 51}));
    EXPECT_EQ(corners[2].color, (Pixel{255, 0, 0, 51}));
    blush->SetEnabled(false);
    EXPECT_EQ(image->Mesh()[2].color, (Pixel{0, 255, 0, 51}));
}
