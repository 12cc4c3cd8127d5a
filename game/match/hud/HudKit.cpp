/*
 * Builds the basic widgets of the match display and draws a few of its sprites in code. The
 * builders place a widget by a Spot and return it for further setup: Plate builds on Picture, and
 * Filling on Plate. The sprites come from functions that give a colour for each point of a square
 * running from -1 to 1. ShowDuring and PopDuring tie an object's visibility to the states of an
 * animator.
 */
#include "game/match/hud/HudKit.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Outline.h"
#include "game/match/hud/ShownDuring.h"
#include "game/match/stage/SafeAreaManager.h"

namespace match {

namespace {

// Pixels along each side of the drawn sprites.
constexpr int spriteSize = 96;
/// The width of a pixel, where the sprite's radius is 1.
constexpr float pixel = 2.0f / spriteSize;

/// Asks for the colour at each point, with the middle at 0 and the edges at -1 and 1.
std::shared_ptr<Sprite> Draw(const char* name, const std::function<Color(Vec2)>& colorAt) {
    Bitmap picture(spriteSize, spriteSize);
    for (int y = 0; y < spriteSize; ++y)
        for (int x = 0; x < spriteSize; ++x) picture.At(x, y) = ToPixel(colorAt((Vec2(x, y) + 0.5f) * pixel - 1.0f));
    auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(std::move(picture), name));
    sprite->texture->builtIn = true;
    return sprite;
}

/// 1 within the radius, 0 beyond, with a smooth edge.
float Within(Vec2 point, float radius) { return Clamp01((radius - glm::length(point)) / pixel); }

// Shared by the visible widgets below, and the place where touches are switched off for them.
template <class T>
Ref<T> Put(const char* name, SceneObject& parent, const Spot& spot) {
    auto widget = MakeWidget<T>(name, parent);
    Dock(widget->GetRect(), spot.align, spot.size, spot.inset);
    widget->catchesTouches = false;
    return widget;
}

}

Spot Spot::OfSide(bool isPlayer) const {
    if (isPlayer) return *this;
    // Relies on Align listing its values row by row, with left, middle and right in each row.
    int column = static_cast<int>(align) % 3;
    // In the middle column the inset is an offset from the centre and changes sign. At the sides
    // it counts from the edge, so the same number fits both.
    Vec2 mirrored(column == 1 ? -inset.x : inset.x, inset.y);
    // Left (0) moves up by 2 to right, middle (1) stays, and right (2) moves down by 2 to left.
    // The row is unchanged.
    return {static_cast<Align>(static_cast<int>(align) + 2 - 2 * column), size, mirrored};
}

SceneObject& AddSafeArea(SceneObject& canvas) {
    auto area = MakeWidget<Rect>("SafeArea", canvas);
    area->FillParent();
    // The fitter sits on the canvas but adjusts the new area, so what should keep clear of notches
    // must be put into the returned object.
    canvas.Add<SafeAreaManager>([&](SafeAreaManager& fitter) { fitter.targetRectTransfromList = {area}; });
    return area->Owner();
}

SceneObject& Group(const char* name, SceneObject& parent, const Spot& spot) {
    auto rect = MakeWidget<Rect>(name, parent);
    Dock(*rect, spot.align, spot.size, spot.inset);
    return rect->Owner();
}

Ref<Image> Plate(const char* name, SceneObject& parent, const Spot& spot, Color color) {
    auto plate = Picture(name, parent, spot, Rounded());
    // Slicing keeps the corners round at any size instead of stretching them.
    plate->type = Image::Type::Sliced;
    plate->color = color;
    return plate;
}

Ref<Rect> Filling(const char* name, SceneObject& parent, Color color) {
    // The default Spot is just a placeholder, as FillParent replaces it.
    Rect& rect = Plate(name, parent, {}, color)->GetRect();
    rect.FillParent();
    return &rect;
}

Ref<Image> Picture(const char* name, SceneObject& parent, const Spot& spot, std::shared_ptr<Sprite> sprite) {
    auto picture = Put<Image>(name, parent, spot);
    picture->sprite = std::move(sprite);
    return picture;
}

std::shared_ptr<Sprite> StandInFace(bool isPlayer) {
    return PackagedPicture(isPlayer ? "scenes/player.png" : "scenes/opponent.png");
}

Ref<Label> Caption(const char* name, SceneObject& parent, const Spot& spot, float size, Color color, Align align) {
    constexpr float smallest = 20;
    auto label = Put<Label>(name, parent, spot);
    label->fontSize = label->fontSizeMax = size;
    // Keeps the minimum from exceeding the maximum: a size of 16 gives a range of 16 to 16, a size
    // of 72 one of 20 to 72.
    label->fontSizeMin = std::min(size, smallest);
    label->autoSize = label->bold = true;
    label->wrapping = false;
    label->overflow = Label::Overflow::Ellipsis;
    label->alignment = align;
    label->color = color;
    return label;
}

Ref<Label> Headline(const char* name, SceneObject& parent, std::string text, float size, Color color) {
    // The height follows the font: size 150 gives a box 180 high. Unlike a Caption, the text
    // doesn't shrink, so it should fit a width of 700.
    auto label = Put<Label>(name, parent, {.size = {700, size * 1.2f}});
    label->text = std::move(text);
    label->fontSize = size;
    label->bold = true;
    label->wrapping = false;
    label->alignment = Align::Center;
    label->color = color;
    label->Owner().Add<Outline>([&](Outline& edge) {
        edge.color = HudColor::plate.WithAlpha(1);
        // The edge grows with the text but stays at least 2 wide: size 48 gives 2, size 150 gives
        // 6.25.
        edge.distance = Vec2(1, -1) * std::max(2.0f, size / 24);
    });
    return label;
}

// Draws a new sprite on each call, unlike the two below, so callers should keep the result if they
// need it again.
std::shared_ptr<Sprite> DiscSprite(Color inside, Color rim) {
    auto disc = Draw("Disc", [&](Vec2 point) {
        // The inside colour reaches to 0.9 of the radius and the rim from there to 1. The next
        // line clears what lies beyond.
        Color color = Lerp(rim, inside, Within(point, 0.9f));
        return color.WithAlpha(color.a * Within(point, 1));
    });
    // 96 / 2 - 1 = 47 pixels of border leave a strip of 2 in the middle to stretch when sliced.
    disc->border = spriteSize / 2.0f - 1;
    return disc;
}

std::shared_ptr<Sprite> RingSprite() {
    // Drawn on the first call and shared afterwards. Subtracting the inner disc leaves a band
    // between 0.8 and 1 of the radius.
    static const auto ring =
        Draw("Ring", [](Vec2 point) { return Color().WithAlpha(Within(point, 1) - Within(point, 0.8f)); });
    return ring;
}

std::shared_ptr<Sprite> RaysSprite() {
    static const auto rays = Draw("Rays", [](Vec2 point) {
        constexpr float count = 12;
        // The sine peaks 12 times around the circle. Doubling it before the clamp makes firm rays
        // with short soft edges: full from a sine of 0.25, clear from -0.25.
        float ray = Clamp01(0.5f + 2 * std::sin(count * std::atan2(point.y, point.x)));
        // Full strength up to about 0.29 of the radius, then fading to nothing at 1.
        return Color().WithAlpha(ray * Clamp01(1.4f * (1 - glm::length(point))));
    });
    return rays;
}

void ShowDuring(SceneObject& object, const Ref<Animator>& animator, std::vector<std::string> states) {
    object.Add<ShownDuring>([&](ShownDuring& shown) {
        shown.animator = animator;
        shown.states = std::move(states);
    });
}

void PopDuring(SceneObject& object, const Ref<Animator>& animator, std::string state, float atMost) {
    ShowDuring(object, animator, {std::move(state)});
    // ShowDuring has just added this component, so it must come first.
    auto shown = object.Get<ShownDuring>();
    shown->pops = true;
    shown->atMost = atMost;
}

}
