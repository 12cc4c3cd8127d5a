/*
 * Checks painting by its pixels: the tests put widgets on a canvas of 200 x 200, change them, and
 * compare single points or the number of pixels of one colour with what the geometry predicts.
 * Points count from the lower left, while a sprite's bitmap begins with its top row. Widgets stay
 * between the checks of a test, so what one step sets carries over into the next and the order
 * matters. The last test uses a larger screen.
 */
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/HitTest.h"
#include "engine/ui/IMeshEffect.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Outline.h"
#include "engine/ui/RawImage.h"
#include "tests/engine/paint/PaintTest.h"

using namespace engine;

namespace {

using CanvasPainterTest = PaintTest;

/// 20 x 20: red with a green frame of 4, and blue in the upper left corner.
std::shared_ptr<Sprite> FramedSprite() {
    Bitmap picture(20, 20, ToPixel(Green));
    // Where both comparisons agree, the pixel is in the blue corner or the red middle of 12 x 12;
    // the rest stays green.
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x)
            if ((x < 4) == (y < 4)) picture.At(x, y) = ToPixel(x < 4 ? Blue : Red);
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture)));
    sprite->border = 4;
    return sprite;
}

struct BlackBelow : Component, IMeshEffect {
    void ChangeMesh(std::vector<UiVertex>& corners) const override {
        // Corners 0 and 3 are the lower ones, so the colour rises from black at the bottom to full
        // at the top.
        corners[0].color = corners[3].color = ToPixel(Black);
    }
};

}

TEST_F(CanvasPainterTest, WhatIsSeenOnTopTakesTheTap) {
    auto high = MakePlainCanvas(1), inWorld = MakePlainCanvas(9);
    inWorld->mode = Canvas::Mode::Camera;
    auto parent = Put<Image>({0, 0, 100, 100}, Green);
    // Listed from top to bottom, not by age: white is made after blue but lies below it, as a
    // child of the earlier parent. The camera canvas stays lowest despite its 9.
    std::vector<Ref<Image>> fromTop = {Put<Image>(high->Owner(), {0, 0, 100, 100}, Red),
                                       Put<Image>({0, 0, 100, 100}, Blue),
                                       Put<Image>(parent->Owner(), {0, 0, 100, 100}, White), parent,
                                       Put<Image>(inWorld->Owner(), {0, 0, 100, 100}, {1, 1, 0, 1})};
    for (auto& image : fromTop) {
        EXPECT_THAT(At(50, 50), Shows(image->color));
        EXPECT_EQ(HitAt({50, 50}).Get(), &image->Owner());
        // Takes the top layer away, so the next in the list must be both seen and hit.
        image->SetEnabled(false);
    }
    EXPECT_THAT(At(50, 50), Shows(Black));
}

TEST_F(CanvasPainterTest, OnlyAWholePageHidesWhatLiesBelow) {
    Put<Image>({0, 0, 200, 200}, Green);
    auto hole = Put<Image>({0, 0, 200, 100});
    // Hides the image itself, so it adds no colour until the mask is disabled below.
    hole->Owner().Add<Mask>()->showImage = false;
    auto page = Put<Image>({0, 0, 200, 200}, Red);
    auto seen = [&] { return std::pair(Count(Green), Count(Red)); };
    const int all = 200 * 200;
    EXPECT_EQ(seen(), std::pair(0, all));
    // A single uncovered row, 1 x 200 pixels, already requires the green below to be painted.
    page->GetRect().anchoredPosition.y = 1;
    EXPECT_EQ(seen(), std::pair(200, all - 200));
    page->GetRect().anchoredPosition = {50, 0};
    EXPECT_EQ(seen(), std::pair(50 * 200, 150 * 200)) << "while it slides in";
    page->GetRect().anchoredPosition = {50, 50};
    EXPECT_EQ(seen(), std::pair(all - 150 * 150, 150 * 150));
    page->GetRect().anchoredPosition = {0, 0};
    page->sprite = std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(2, 1, ToPixel(White))));
    EXPECT_EQ(seen(), std::pair(0, all));
    // A picture of 2 to 1 fits into the square as 200 x 100, half of it.
    page->preserveAspect = true;
    EXPECT_EQ(seen(), std::pair(all / 2, all / 2));
    page->sprite = nullptr;
    page->type = Image::Type::Filled, page->fillAmount = 0.5f;
    EXPECT_EQ(seen(), std::pair(all / 2, all / 2));
    page->type = Image::Type::Simple;
    page->Owner().SetParent(&hole->Owner());
    EXPECT_EQ(seen(), std::pair(all / 2, all / 2));
    hole->Get<Mask>()->SetEnabled(false);
    page->Owner().Add<CanvasGroup>()->alpha = 0;
    // With its mask disabled this image would be painted itself, so it is made transparent.
    hole->color.a = 0;
    EXPECT_EQ(seen(), std::pair(all, 0));
}

TEST_F(CanvasPainterTest, APictureTurnsWithItsWidget) {
    auto image = Put<Image>({160, 10, 20, 20});
    // Makes (160, 10) the centre, so the widget covers 150 to 170 by 0 to 20. Angles turn
    // counterclockwise: blue goes from upper left to lower left, lower right and upper right.
    image->GetRect().pivot = Vec2(0.5f);
    image->sprite = FramedSprite();
    for (auto [degrees, x, y] : {std::tuple(0.0f, 151, 18), {90, 151, 1}, {180, 168, 1}, {270, 168, 18}}) {
        image->Place().SetLocalEuler({0, 0, degrees});
        EXPECT_THAT(At(x, y), Shows(Blue)) << degrees;
    }
}

TEST_F(CanvasPainterTest, MasksCutWhatLiesBelowThemAndNothingElse) {
    auto outer = Put<Image>({20, 20, 100, 100}, Red);
    outer->Owner().Add<Mask>()->showImage = false;
    // Starts at 70 on the canvas and is cut at 120, where the outer mask ends. Of these 50 x 50
    // the blue child, from height 110, takes the top 10 rows.
    auto inner = Put<Image>(outer->Owner(), {50, 50, 100, 100}, Green);
    inner->Owner().Add<Mask>();
    Put<Image>(inner->Owner(), {-100, 40, 300, 300}, Blue);
    // Begins where the outer mask ends, so neither it nor its child may show, though it is a mask
    // itself.
    auto outside = Put<Image>(outer->Owner(), {120, 0, 50, 50}, Red);
    outside->Owner().Add<Mask>();
    Put<Image>(outside->Owner(), {-200, -200, 500, 500}, Red);
    Put<Image>({190, 0, 10, 10}, White);
    EXPECT_EQ(Count(Red), 0);
    EXPECT_EQ(Count(Green), 50 * 40);
    EXPECT_EQ(Count(Blue, {70, 110, 50, 10}), 50 * 10);
    EXPECT_EQ(Count(Blue), 50 * 10);
    EXPECT_EQ(Count(White), 100);
}

TEST_F(CanvasPainterTest, GroupsFadeControlsTintAndEffectsColour) {
    auto image = Put<Image>({0, 0, 200, 200});
    auto button = image->Owner().Add<Button>();
    button->colors.disabled = Red;
    button->interactable = false;
    EXPECT_THAT(At(100, 100), Shows(Red));
    canvas->Owner().Add<CanvasGroup>()->alpha = 0.5f;
    EXPECT_THAT(At(100, 100), Shows(Color{0.5f, 0, 0, 1}));
    image->Owner().Add<BlackBelow>();
    // Three quarters of the way up the gradient gives 0.75, which the group halves to 0.375.
    EXPECT_THAT(At(100, 150), Shows(Color{0.375f, 0, 0, 1}));
}

TEST_F(CanvasPainterTest, AShadowLiesToOneSideAndAnOutlineAllAround) {
    auto paint = [](Shadow& shadow) { shadow.color = Red, shadow.distance = {5, -5}; };
    Put<Image>({10, 10, 20, 20}, Blue)->Owner().Add<Shadow>(paint);
    Put<Image>({110, 110, 20, 20}, Blue)->Owner().Add<Outline>(paint);
    EXPECT_EQ(Count(Blue), 2 * 400);
    // The shadow's square starts at (15, 5), and the blue one hides 15 x 15 of it. The outline
    // reaches 5 beyond its square on each side, hence 30 x 30 less the square.
    EXPECT_EQ(Count(Red, {15, 5, 20, 20}), 400 - 15 * 15);
    EXPECT_EQ(Count(Red, {100, 100, 100, 100}), 30 * 30 - 400);
}

TEST_F(CanvasPainterTest, FilledImagesShowTheirPart) {
    using enum Image::FillMethod;
    struct Case {
        Image::FillMethod method;
        float amount;
        glm::ivec2 seen, unseen;
    };
    auto image = Put<Image>({0, 0, 200, 200});
    image->type = Image::Type::Filled;
    // A quarter of 200 is 50, between the points 45 and 55. Radial360 runs clockwise from the top:
    // 0.3 is 108 degrees, past (195, 195) at 45 but short of (190, 50) at about 119.
    for (Case test : {Case{Horizontal, 0.25f, {45, 190}, {55, 190}}, Case{Vertical, 0.25f, {190, 45}, {190, 55}},
                      Case{Radial360, 0.3f, {195, 195}, {190, 50}}, Case{Radial360, 0.9f, {3, 196}, {90, 190}},
                      Case{Radial180, 0.5f, {3, 196}, {110, 100}}, Case{Radial90, 0.5f, {90, 110}, {110, 90}}}) {
        image->fillMethod = test.method;
        image->fillAmount = test.amount;
        EXPECT_THAT(At(test.seen.x, test.seen.y), Shows(White)) << test.amount;
        EXPECT_THAT(At(test.unseen.x, test.unseen.y), Shows(Black)) << test.amount;
    }
    image->fillAmount = 0;
    EXPECT_EQ(Count(White), 0);
}

TEST_F(CanvasPainterTest, SpritesAreFittedSlicedOrTiled) {
    auto image = Put<Image>({0.4f, 0.4f, 100, 60});
    image->sprite = FramedSprite();
    // The square picture becomes 60 x 60, centred from about 20 to 80. Its blue corner grows
    // threefold to 12 x 12.
    image->preserveAspect = true;
    EXPECT_EQ(Count(Black), 200 * 200 - 60 * 60);
    EXPECT_THAT(At(23, 57), Shows(Blue));
    // The border keeps its 4 pixels, so the middle is 100 - 8 by 60 - 8.
    image->type = Image::Type::Sliced;
    EXPECT_EQ(Count(Red), 92 * 52);
    EXPECT_EQ(Count(Blue), 16);
    EXPECT_EQ(Count(Black, {0, 0, 100, 60}), 0) << "seams";
    // The whole picture repeats, border included: 100 / 20 by 60 / 20 gives 5 x 3 blue corners.
    image->type = Image::Type::Tiled;
    EXPECT_EQ(Count(Blue), 16 * 5 * 3);
}

TEST_F(CanvasPainterTest, ARawImageFollowsItsTexture) {
    auto image = Put<RawImage>({0, 0, 100, 100});
    image->texture = FramedSprite()->texture;
    // The 1 wraps round to the left edge, and 0.8 to 1 is the top fifth, so this is the blue
    // corner of 4 x 4.
    image->uv = {1, 0.8f, 0.2f, 0.2f};
    EXPECT_THAT(At(50, 50), Shows(Blue));
    // The texture object stays the same, so the painter must notice the new pixels.
    image->texture->pixels = Bitmap(20, 20, ToPixel(Red));
    EXPECT_THAT(At(50, 50), Shows(Red));
    // The image still points to the destroyed texture and must paint nothing.
    Destroy(image->texture);
    EXPECT_THAT(At(50, 50), Shows(Black));
}

TEST_F(CanvasPainterTest, APictureAsLargeAsAPhonesScreenIsPaintedWhole) {
    constexpr int Width = 1080, Height = 2160;
    Screen::Current->width = Width, Screen::Current->height = Height;
    // Opposite quarters share a colour, so a picture mirrored along one axis would show the wrong
    // one.
    auto colorAt = [](int x, int y) { return (x < Width / 2) == (y < Height / 2) ? Red : Green; };
    Bitmap quarters(Width, Height);
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) quarters.At(x, y) = ToPixel(colorAt(x, y));
    Put<RawImage>({0, 0, Width, Height})->texture = std::make_shared<Texture>(std::move(quarters));
    app.Step(0);
    Bitmap painted = Capture(Width, Height);
    for (int y = 100; y < Height; y += 400)
        for (int x = 100; x < Width; x += 300) EXPECT_THAT(painted.At(x, y), Shows(colorAt(x, y))) << x << ", " << y;
}
