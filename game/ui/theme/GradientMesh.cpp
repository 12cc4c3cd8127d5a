/*
 * Tints a mesh in place by where each corner lies in a rectangle.
 */
#include "game/ui/theme/GradientMesh.h"

#include "engine/ui/Rect.h"

namespace ui {

namespace {

Pixel Tinted(Pixel pixel, Color tint) {
    return ToPixel({static_cast<float>(pixel.r) / 255 * tint.r, static_cast<float>(pixel.g) / 255 * tint.g,
                    static_cast<float>(pixel.b) / 255 * tint.b, static_cast<float>(pixel.a) / 255 * tint.a});
}

}

void TintMesh(std::vector<UiVertex>& corners, const Rect& rect, Vec2 direction,
              const std::function<Color(Vec2 place)>& colorAt) {
    Vec2 size = rect.Size();
    // An empty rectangle would make the division below one by zero.
    if (size.x <= 0 || size.y <= 0) return;
    for (UiVertex& corner : corners) {
        Vec2 place = (corner.position - rect.Min()) / size - 0.5f;
        // Turns by direction as (cosine, sine): with (0, 1) the top middle (0.5, 1) becomes (0,
        // 0.5), and the bottom middle (1, 0.5).
        Vec2 turned{direction.x * place.x - direction.y * place.y, direction.y * place.x + direction.x * place.y};
        corner.color = Tinted(corner.color, colorAt(turned + 0.5f));
    }
}

}
