/*
 * Paints strokes into a bitmap on the CPU, in the order of the list, and wraps the result in a
 * texture. `Coverage` says how much of a pixel a stroke fills, and that share mixes its colour
 * over what is there.
 */
#include "game/ui/build/Figure.h"

namespace ui {

namespace {

float Coverage(const Stroke& stroke, Vec2 point) {
    Vec2 along = stroke.to - stroke.from, offset = point - stroke.from;
    // The nearest point of the line, as a share of its length. A stroke of no length would divide
    // zero by zero here.
    float share = along == Vec2(0) ? 0 : Clamp01(glm::dot(offset, along) / glm::dot(along, along));
    // The edge fades over one pixel: with a radius of 3, a distance of 2.5 gives 1, 3 gives 0.5
    // and 3.5 gives 0.
    return Clamp01(stroke.radius - glm::length(offset - along * share) + 0.5f);
}

}

std::shared_ptr<Texture> DrawFigure(std::string name, int width, int height, const std::vector<Stroke>& strokes,
                                    Color ground) {
    Bitmap picture(width, height, ToPixel(ground));
    for (const Stroke& stroke : strokes) {
        // The stroke's box, one pixel wider for the soft edge and cut to the bitmap, so that `At`
        // stays within it.
        Vec2 low = glm::max(glm::min(stroke.from, stroke.to) - stroke.radius - 1.0f, Vec2(0));
        Vec2 high = glm::min(glm::max(stroke.from, stroke.to) + stroke.radius + 1.0f, Vec2(width, height));
        Pixel ink = ToPixel(stroke.color);
        for (int y = static_cast<int>(low.y); y < high.y; ++y)
            for (int x = static_cast<int>(low.x); x < high.x; ++x) {
                float share = Coverage(stroke, Vec2(x, y) + 0.5f);
                auto mix = [share](uint8_t below, uint8_t above) {
                    return static_cast<uint8_t>(below + (above - below) * share);
                };
                Pixel& pixel = picture.At(x, y);
                pixel = {mix(pixel.r, ink.r), mix(pixel.g, ink.g), mix(pixel.b, ink.b), mix(pixel.a, ink.a)};
            }
    }
    auto texture = std::make_shared<Texture>(std::move(picture), std::move(name));
    texture->builtIn = true;
    return texture;
}

}
