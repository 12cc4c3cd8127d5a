/*
 * Builds the texts, pictures and small shapes of a screen, with touches turned off on its labels
 * and images. `Write` is the base of the texts: `WriteLine` and `Pill` change the label that it
 * returns. `Shape` is the base of divider, bar and dots, which then give it a size or stretch it
 * in its parent.
 */
#include "game/ui/build/Displays.h"

#include "engine/ui/LayoutElement.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/widgets/FadeLoading.h"

namespace ui {

namespace {

// The remainder by 3 drops the vertical part of an alignment and keeps left, centre or right, so
// `Align` must list its values in rows of three in that order. A parent without a `VerticalLayout`
// gives `MiddleLeft`.
Align SideOfTextsIn(const SceneObject& parent) {
    constexpr Align sides[] = {Align::MiddleLeft, Align::Center, Align::MiddleRight};
    auto column = parent.Get<VerticalLayout>();
    return sides[column ? static_cast<int>(column->childAlignment) % 3 : 0];
}

Ref<Image> Shape(const char* name, SceneObject& parent, Color color) {
    auto shape = RoundGround(MakeWidget<Rect>(name, parent)->Owner(), color);
    shape->catchesTouches = false;
    return shape;
}

}

Ref<Label> Write(SceneObject& parent, std::string text, float size, Color color) {
    auto label = MakeLabel("Text", parent, std::move(text));
    label->fontSize = size;
    label->color = color;
    label->bold = size >= Large;
    label->alignment = SideOfTextsIn(parent);
    label->catchesTouches = false;
    return label;
}

Ref<Label> WriteLine(SceneObject& parent, std::string text, float size, Color color) {
    auto label = Write(parent, std::move(text), size, color);
    label->wrapping = false;
    label->autoSize = true;
    label->fontSizeMax = size;
    // At least 18 and otherwise half the size, but never above the size itself: 56 may shrink to
    // 28, 30 to 18, and 16 stays at 16.
    label->fontSizeMin = std::min(size, std::max(18.0f, size / 2));
    label->overflow = Label::Overflow::Ellipsis;
    // Lets a layout make the label narrower than its text; the shrinking and the ellipsis depend
    // on that.
    label->Owner().Add<LayoutElement>([](LayoutElement& wish) { wish.minWidth = 0; });
    return label;
}

Ref<Label> Pill(SceneObject& parent, std::string text, Color ground, float size) {
    SceneObject& pill = Row(parent, {.inset = size / 3, .color = ground, .align = Align::Center});
    pill.name = "Pill";
    pill.Get<Image>()->catchesTouches = false;
    auto label = Write(pill, std::move(text), size, TextColorOn(ground));
    // `Write` makes only large texts bold; a pill's text is bold at any size.
    label->bold = true;
    label->wrapping = false;
    label->margins.left = label->margins.right = size / 4;
    return label;
}

Ref<Image> Icon(SceneObject& parent, const std::string& picture, float size) {
    auto image = MakeWidget<Image>(picture.empty() ? "Icon" : picture, parent, Vec2(size));
    image->sprite = NamedPicture(picture);
    image->preserveAspect = true;
    image->catchesTouches = false;
    return FixSize(image, Vec2(size));
}

SceneObject& Divider(SceneObject& parent) {
    return FixSize(Shape("Divider", parent, Tone::Dim().WithAlpha(0.25f))->Owner(), {-1, 2});
}

Ref<Slider> ProgressBar(SceneObject& parent, Color color, float height) {
    SceneObject& track = FixSize(Shape("Bar", parent, Color{0, 0, 0, 0.4f})->Owner(), {-1, height});
    SceneObject& fill = Stretch(Shape("Fill", track, color)->Owner());
    return track.Add<Slider>([&](Slider& bar) {
        bar.fill = fill.Get<Rect>();
        bar.interactable = false;
        // The bar is not interactable, so without this it would take on the disabled tint.
        bar.colors.disabled = bar.colors.normal;
    });
}

SceneObject& LoadingDots(SceneObject& parent, float size) {
    SceneObject& dots = Row(parent, {.gap = size * 0.6f, .align = Align::Center});
    dots.name = "Dots";
    dots.Add<FadeLoading>([&](FadeLoading& pulse) {
        pulse.minAlpha = 0.2f;
        for (int i = 0; i < 3; ++i) pulse.dotImages.push_back(FixSize(Shape("Dot", dots, Tone::Text()), Vec2(size)));
    });
    return dots;
}

Color TextColorOn(Color ground) {
    // Green weighs most, as it does to the eye. A yellow of (1, 0.9, 0.2) comes to 0.85 and gets
    // `Ink`; a green of (0.2, 0.8, 0.3) comes to 0.57 and gets `Text`. A ground with an alpha of
    // 0.5 or less counts as dark, since what lies behind it shows through.
    bool bright = 0.3f * ground.r + 0.59f * ground.g + 0.11f * ground.b > 0.7f && ground.a > 0.5f;
    return bright ? Tone::Ink() : Tone::Text();
}

}
