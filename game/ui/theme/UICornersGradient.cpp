/*
 * Blends four corner colours over a mesh, first by x along the lower and upper edges, then by y
 * between the two results.
 */
#include "game/ui/theme/UICornersGradient.h"

#include "engine/ui/Rect.h"
#include "game/ui/theme/GradientMesh.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

namespace {

/// Goes on beyond both ends.
Color Blend(Color a, Color b, float t) {
    // A vertex outside the rectangle has a place below 0 or above 1: from 0.2 to 0.4, a t of 1.5
    // gives 0.5.
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

}

void UICornersGradient::UpdateUI(const std::string& themeColor) {
    auto colors = ThemeManager::Get<std::vector<Color>>(themeColor);
    // A list of fewer than four changes nothing.
    if (colors.size() >= 4) m_cornerColors = {colors[0], colors[1], colors[2], colors[3]};
}

void UICornersGradient::ChangeMesh(std::vector<UiVertex>& corners) const {
    TintMesh(corners, *Get<Rect>(), {1, 0}, [&colors = m_cornerColors](Vec2 place) {
        Color below = Blend(colors.bottomLeftColor, colors.bottomRightColor, place.x);
        Color above = Blend(colors.topLeftColor, colors.topRightColor, place.x);
        return Blend(below, above, place.y);
    });
}

}
