/*
 * Plays interface effects frame by frame and checks where things end up: a text that slides out
 * while its successor slides in, a drag shared by two nested scroll views, and pictures scaled
 * down. The tweener and drag tests build a small scene, let time pass or send touches, then read
 * positions from the rects. The scaler works on bare textures and needs no app.
 */
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Widgets.h"
#include "game/core/presentation/DragEventForward.h"
#include "game/core/presentation/TextSlideAndFadeTweener.h"
#include "game/core/presentation/TextureScaler.h"
#include "tests/support/Test.h"
#include "tests/support/Touch.h"

using namespace engine;
using namespace core;

TEST(TextSlideAndFadeTweener, SlidesTheNewTextInAndTheOldOneOut) {
    TestApp app;
    auto object = SceneObject::Make("slider");
    auto old = SceneObject::Make("text", object)->Add<Label>();
    old->text = "10";
    old->Get<Rect>()->anchoredPosition = {5, 6};
    auto tweener = object->Add<TextSlideAndFadeTweener>([&](TextSlideAndFadeTweener& made) {
        made.textTransform = old->Get<Rect>();
        // With all three durations at one second, the check after 0.9 seconds falls within the
        // slide and the one after 1.1 seconds behind it.
        made.animationDuration = made.fadeInDuration = made.fadeOutDuration = 1;
        made.fadeOutVector = {1, 80};
        made.fadeInVector = {2, -80};
    });
    Ref<Rect> shown;
    tweener->Tween("11", [&](Ref<Rect> text) { shown = text; });
    EXPECT_EQ(tweener->GetText(), "11");
    // The incoming text starts at the y of fadeInVector. Neither the vector's x of 2 nor the
    // resting place (5, 6) shows in this first position.
    EXPECT_EQ(object->Child(0)->Get<Rect>()->anchoredPosition, Vec2(0, -80));
    EXPECT_TRUE(object->Get<Mask>());
    app.Run(0.9);
    EXPECT_GT(old->Get<Rect>()->anchoredPosition.y, 70);
    // The old label keeps its own text while it leaves, so the new text needs an object of its
    // own.
    EXPECT_EQ(old->text, "10");
    app.Run(0.2);
    ASSERT_TRUE(shown);
    // The reference turns false because the old label is destroyed at the end. Code that holds on
    // to the label must take the new rect from the callback.
    EXPECT_FALSE(old);
    EXPECT_FALSE(object->Get<Mask>());
    // The successor takes over the place and the name of the text it replaced, which lets the next
    // slide start from the same state.
    EXPECT_EQ(shown->anchoredPosition, Vec2(5, 6));
    EXPECT_EQ(shown->Get<CanvasGroup>()->alpha, 1);
    EXPECT_EQ(shown->Owner().name, "text");
}

TEST(DragEventForward, DragsAcrossTheInnerListMoveTheOuterOne) {
    TestApp app;
    auto canvas = MakeCanvas("lobby");
    auto outer = MakeScrollView("outer", canvas->Owner(), {400, 400});
    // Each view scrolls along one axis only, and its content is twice as long as the view there
    // (800 or 800 against 400), so a drag has room to move it.
    outer->vertical = false;
    outer->content->SetSize({800, 400});
    auto inner = MakeScrollView("inner", outer->content->Owner(), {400, 400});
    inner->horizontal = false;
    inner->content->SetSize({400, 800});
    inner->Owner().Add<DragEventForward>();
    app.Step(0);
    Vec2 middle = MiddleOf(outer), before = inner->content->anchoredPosition;
    float outerPlace = outer->content->anchoredPosition.x;

    // This drag goes 50 sideways and 90 up, so the larger part decides: the inner list takes it
    // whole and the outer one must not move at all.
    Drag(middle, middle + Vec2(-50, 90));
    EXPECT_GT(inner->content->anchoredPosition.y, before.y + 50);
    EXPECT_EQ(outer->content->anchoredPosition.x, outerPlace);
    EXPECT_TRUE(outer->horizontal);
    Drag(middle, middle + Vec2(-90, 0));
    EXPECT_LT(outer->content->anchoredPosition.x, outerPlace - 50);
    // Forwarding a drag must leave the outer view's axis settings as they were, here and after the
    // vertical drag above.
    EXPECT_FALSE(outer->vertical);
}

TEST(TextureScaler, MakesThumbnails) {
    Texture picture(Bitmap(512, 512, {9, 8, 7, 255}));
    // One pixel that differs shows which source pixel a scaled picture was read from.
    picture.pixels.At(0, 0) = {1, 2, 3, 255};
    auto thumbnail = TextureScaler::GetScaledTexture(picture, 60, 60, Texture::Filter::Bilinear);
    EXPECT_EQ(thumbnail->Width(), 60);
    EXPECT_EQ(thumbnail->pixels.At(59, 59), (Pixel{9, 8, 7, 255}));
    // Unlike the call above, which returns a new texture, this one changes the picture itself.
    // Point filtering copies single pixels without blending, so the odd corner survives the step
    // from 512 to 2.
    TextureScaler::ScaleTexture(picture, 2, 1, Texture::Filter::Point);
    EXPECT_EQ(picture.Height(), 1);
    EXPECT_EQ(picture.pixels.At(0, 0), (Pixel{1, 2, 3, 255}));
}

TEST(TextSlideAndFadeTweener, ANewTextMayComeWhileTheLastOneSlides) {
    TestApp app;
    auto object = SceneObject::Make("slider");
    auto first = SceneObject::Make("text", object)->Add<Label>();
    auto tweener = object->Add<TextSlideAndFadeTweener>([&](TextSlideAndFadeTweener& made) {
        made.textTransform = first->Get<Rect>();
        made.animationDuration = made.fadeInDuration = made.fadeOutDuration = 0.5f;
        made.fadeOutVector = {0, 80};
        made.fadeInVector = {0, -80};
    });
    tweener->Tween("two");
    app.Run(0.25);
    // Comes halfway through a slide of half a second, while both "first" and "two" are still on
    // their way.
    tweener->Tween("three");
    app.Run(2);
    // Both earlier texts must be gone, and the last one must rest at the original place with full
    // alpha, not where the interrupted slide had got to.
    ASSERT_EQ(object->ChildCount(), 1);
    Ref<Rect> shown = object->Child(0)->Get<Rect>();
    EXPECT_EQ(shown->Get<Label>()->text, "three");
    EXPECT_EQ(shown->anchoredPosition, Vec2(0, 0));
    EXPECT_EQ(shown->Get<CanvasGroup>()->alpha, 1);
}
