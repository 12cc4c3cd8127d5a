/*
 * Tints a graphic's corners with two theme colours, along a direction worked out from the angle.
 */
#include "game/ui/theme/UIGradient.h"

#include <cmath>

#include "engine/ui/Rect.h"
#include "game/ui/theme/GradientMesh.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

void UIGradient::UpdateUI(const std::string& themeColor) {
    auto colors = ThemeManager::Get<std::vector<Color>>(themeColor);
    // A list with fewer than two colours leaves the present ones as they are.
    if (colors.size() < 2) return;
    m_color1 = colors[0];
    m_color2 = colors[1];
}

void UIGradient::ChangeMesh(std::vector<UiVertex>& corners) const {
    const Rect& rect = *Get<Rect>();
    float angle = glm::radians(m_angle);
    Vec2 direction{std::cos(angle), std::sin(angle)};
    // Dividing needs a rect with a size. At 45 degrees on a rect 200 by 100, (0.707, 0.707)
    // becomes (0.354, 0.707), normalised (0.447, 0.894).
    if (!m_ignoreRatio && rect.Width() > 0 && rect.Height() > 0) {
        direction.x *= rect.Height() / rect.Width();
        direction = glm::normalize(direction);
    }
    TintMesh(corners, rect, direction, [this](Vec2 place) { return Lerp(m_color2, m_color1, place.y); });
}

}
