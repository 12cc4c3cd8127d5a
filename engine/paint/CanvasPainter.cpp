/*
 * Works in two steps. Look goes through the graphics from the topmost down, notes which part of
 * the screen those above leave open, and stops when less than a pixel's area is left. Paint then
 * takes that list from the lowest up and clips each graphic to its open part. Images become
 * patches, laid out between the four corners of the graphic's mesh and given to the brush; labels
 * go to their own painter. Look measures in pixels of the screen, and Scale converts to the target
 * while painting, so one scene fits targets of any size.
 */
#include "engine/paint/CanvasPainter.h"

#include <ranges>

#include "engine/input/Screen.h"
#include "engine/paint/RendererColor.h"
#include "engine/render/LineRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicOrder.h"
#include "engine/ui/IMeshEffect.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RawImage.h"

namespace engine {

namespace {

/// In pixels of the screen, at its end; it begins thin and faint.
constexpr float LineWidth = 18;
/// In pixels: from here on it pays to paint a plain part without its picture.
constexpr float LeastPlainArea = 4096;

// Finds the steps for one unit right and up from three transformed points. With a scale of 2 and a
// transform that neither turns nor stretches, they are (2, 0) and (0, 2).
Placement PlacementOf(const Transform& transform, Vec2 scale) {
    constexpr float far = 1024; // a short way would drown in rounding errors
    auto at = [&](float x, float y) { return Vec2(transform.ToWorld({x, y, 0})) * scale; };
    Vec2 origin = at(0, 0);
    return {origin, (at(far, 0) - origin) / far, (at(0, far) - origin) / far};
}

/// Place and colour at a point between the four corners of a graphic.
UiVertex Between(const std::vector<UiVertex>& mesh, Vec2 part) {
    // Corners 0 and 3 lie at part.y 0, corners 1 and 2 at part.y 1; 0 and 1 share part.x 0. The
    // mesh needs at least four corners, which PaintPatches checks.
    auto mix = [](const UiVertex& a, const UiVertex& b, float t) {
        return UiVertex{Lerp(a.position, b.position, t), Mix(a.color, b.color, Clamp01(t))};
    };
    return mix(mix(mesh[0], mesh[1], part.y), mix(mesh[3], mesh[2], part.y), part.x);
}

/// What a page leaves free of an upright rectangle, if that is one again. It keeps a seam, so that rounding shows no
/// gap.
Span Rest(Span open, const Span& page) {
    constexpr float seam = 2;
    for (int along : {0, 1}) {
        int across = 1 - along;
        // A page that doesn't span the other direction would leave a shape that is no rectangle,
        // so it takes nothing away. With 800 by 600 open, a page over the full width and y from 0
        // to 200 leaves y from 198 to 600.
        if (page.min[across] > open.min[across] + 0.5f || page.max[across] < open.max[across] - 0.5f) continue;
        bool fromStart = page.min[along] <= open.min[along] + 0.5f, toEnd = page.max[along] >= open.max[along] - 0.5f;
        if (fromStart && toEnd) return {};
        if (fromStart) open.min[along] = std::max(open.min[along], page.max[along] - seam);
        if (toEnd) open.max[along] = std::min(open.max[along], page.min[along] + seam);
    }
    return open;
}

float SeenWidth(const Graphic& graphic, const Placement& place) {
    return graphic.GetRect().Width() * glm::length(place.right);
}

}

Vec2 CanvasPainter::Scale() const { return brush_.Size() / Screen::Current->Size(); }

CanvasPainter::Scene CanvasPainter::Look() const {
    Scene scene{.open = {{0, 0}, Screen::Current->Size()}};
    for (auto& graphic : GraphicsInOrder() | std::views::reverse) {
        // Noted before its own page is taken away, or a graphic would hide itself.
        scene.graphics.push_back({graphic, scene.open});
        scene.open = Rest(scene.open, HiddenBy(*graphic));
        if (scene.open.Area() < 1) break;
    }
    std::ranges::reverse(scene.graphics);
    return scene;
}

/// By a page in a plain colour, with which most screens begin, or by a picture without a clear pixel.
Span CanvasPainter::HiddenBy(const Graphic& graphic) const {
    auto* image = dynamic_cast<const Image*>(&graphic);
    // In doubt the answer is an empty span: that merely costs some painting, while a page wrongly
    // taken as covering would leave a hole where the graphics below were skipped.
    if (!image || image->type == Image::Type::Filled || image->color.a < 1 || graphic.Get<Mask>()) return {};
    // Must reach a quarter of the screen in both directions, 300 by 200 on a screen of 1200 by
    // 800; smaller images are turned away before the costlier checks.
    if (glm::any(glm::lessThan(SpanOf(image->GetRect()).Size(), Screen::Current->Size() / 4.0f))) return {};
    Placement place = PlacementOf(image->Place(), {1, 1});
    if (image->sprite) {
        if (image->type != Image::Type::Simple || image->preserveAspect) return {};
        auto* picture = pictures_.Of(*image->sprite, SeenWidth(*image, place));
        if (!picture || !Covers(picture)) return {};
    }
    Span painted;
    for (auto& [position, color] : image->Mesh()) {
        if (color.a < 255) return {};
        painted.Add(place(position));
    }
    // Coats are painted in order, so the last lies on top and must be opaque. A turned image is
    // left out because a span describes only upright rectangles.
    auto coats = CoatsOf(*image, place);
    if (!place.Upright() || coats.empty() || coats.back().tint.a < 255) return {};
    return painted.Cut(OpeningOf(image->Owner()));
}

void CanvasPainter::Paint(const Scene& scene) {
    for (auto& [graphic, open] : scene.graphics) PaintGraphic(*graphic, open);
    // Lifts the clip of the last graphic, which would otherwise cut the lines.
    brush_.Clip({{0, 0}, brush_.Size()});
    for (auto& line : FindAll<LineRenderer>())
        if (line->Enabled() && line->Owner().GetInParents<Canvas>()) PaintLine(*line);
}

void CanvasPainter::PaintGraphic(Graphic& graphic, const Span& open) {
    if (auto mask = graphic.Get<Mask>(); mask && mask->Enabled() && !mask->showImage) return;
    Span opening = open.Cut(OpeningOf(graphic.Owner()));
    if (opening.Area() == 0) return;
    brush_.Clip(opening * Scale());
    Placement place = PlacementOf(graphic.Place(), Scale());
    // Labels leave before the check for a clear colour below, so their painter is called even if
    // the graphic's own colour is clear.
    if (auto* label = dynamic_cast<Label*>(&graphic)) return PaintLabel(*label, place, opening);
    if (graphic.color.a <= 0) return;
    if (auto* image = dynamic_cast<Image*>(&graphic)) PaintImage(*image, place);
    if (auto* image = dynamic_cast<RawImage*>(&graphic)) PaintRawImage(*image, place);
}

void CanvasPainter::PaintLabel(Label& label, const Placement& place, const Span& opening) {
    auto field = label.Owner().GetInParents<InputField>();
    if (!field || field->label.Get() != &label) return labels_.Paint(label, place);
    Span room = SpanOf(field->GetRect()), text = SpanOf(label.GetRect());
    // The label of an input field may use the height of the whole field, but only its own width.
    // The new clip is still cut by the opening, so masks and pages above keep their effect.
    room.min.x = text.min.x, room.max.x = text.max.x;
    brush_.Clip(opening.Cut(room) * Scale());
    labels_.Paint(*field, place);
}

void CanvasPainter::PaintImage(const Image& image, const Placement& place) {
    bool isSliced = image.type == Image::Type::Sliced;
    auto* picture =
        image.sprite ? pictures_.Of(*image.sprite, isSliced ? Pictures::FullSize : SeenWidth(image, place)) : nullptr;
    // To the brush, no picture means a plain colour; without this, a sprite whose picture is
    // missing would show as a filled rectangle.
    if (!picture && image.sprite) return;
    PaintPatches(image, place, ShapeOf(image), picture, image.sprite ? image.sprite->texture.get() : nullptr);
}

void CanvasPainter::PaintRawImage(const RawImage& image, const Placement& place) {
    // Asks for the width the whole texture would have: if uv.width is 0.5 and the image is seen
    // 200 pixels wide, that is 400. A mirrored image has a negative width, hence the absolute
    // value.
    auto* picture =
        image.texture ? pictures_.Of(image.texture, SeenWidth(image, place) / std::abs(image.uv.width)) : nullptr;
    if (picture || !image.texture) PaintPatches(image, place, ShapeOf(image), picture, image.texture.get());
}

void CanvasPainter::PaintPatches(const Graphic& graphic, const Placement& place, const std::vector<Patch>& patches,
                                 SDL_Texture* picture, const Texture* texture) {
    auto mesh = graphic.Mesh();
    if (mesh.size() < 4) return;
    std::vector<Corner> fan;
    // Coats form the outer loop, so that each is complete before the next one covers it.
    for (const Coat& coat : CoatsOf(graphic, place))
        for (const Patch& patch : patches) {
            fan.clear();
            for (const Pin& pin : patch) {
                auto [position, color] = Between(mesh, pin.at);
                Vec2 at = coat.place(position);
                // On whole pixels, neighbouring patches leave no seam.
                fan.push_back({{place.Upright() ? glm::round(at) : at, 0}, coat.Of(color), pin.uv});
            }
            bool isLarge = std::abs(AreaOf(fan)) >= LeastPlainArea;
            // When the patch shows a single colour, that colour is tinted into the corners and the
            // picture dropped, which spares reading it for every pixel.
            auto plain = texture && isLarge ? PlainColor(patch, texture->pixels) : std::nullopt;
            if (plain)
                for (Corner& corner : fan) corner.color = Tinted(*plain, corner.color);
            brush_.Fan(fan, plain ? nullptr : picture);
        }
}

void CanvasPainter::PaintLine(const LineRenderer& line) {
    Color color = ColorOf(line);
    // Adding to i instead of subtracting from the unsigned size keeps a line without points from
    // wrapping around; fewer than two points paint nothing.
    for (size_t i = 0; i + 1 < line.points.size(); ++i) {
        Vec2 way = line.points[i + 1] - line.points[i];
        // Two equal points have no direction to normalize.
        if (way == Vec2(0)) continue;
        Vec2 side = glm::normalize(Vec2(-way.y, way.x)) * LineWidth / 2.0f;
        auto corner = [&](size_t point, float towards) {
            // Half the width is 9 pixels to each side; at the first point 0.3 of that, 2.7, and
            // fully clear. Scaled only afterwards, as the width is in pixels of the screen.
            Vec2 at = Vec2(line.points[point]) + side * towards * (point == 0 ? 0.3f : 1);
            return Corner{{at * Scale(), 0}, ToPixel(point == 0 ? color.WithAlpha(0) : color)};
        };
        brush_.Fan({{corner(i, -1), corner(i, 1), corner(i + 1, 1), corner(i + 1, -1)}});
    }
}

}
