/*
 * Tints a mesh between two theme colours by height.
 */
#include "game/ui/theme/TwoColorGradient.h"

#include "engine/ui/Rect.h"
#include "game/ui/theme/GradientMesh.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

void TwoColorGradient::UpdateUI(const std::string& themeColor) {
    auto colors = ThemeManager::Get<std::vector<Color>>(themeColor);
    // A shorter list, as for a missing entry, leaves both colours unchanged.
    if (colors.size() < 2) return;
    color1 = colors[0];
    color2 = colors[1];
}

void TwoColorGradient::ChangeMesh(std::vector<UiVertex>& corners) const {
    // y is 1 at the top, which gives color1.
    TintMesh(corners, *Get<Rect>(), {1, 0}, [this](Vec2 place) { return Lerp(color2, color1, place.y); });
}

}
