/*
 * Keeps a gradient of the theme and tints each corner by it, reading only the x of the place that
 * TintMesh has turned.
 */
#include "game/ui/theme/CurveGradient.h"

#include "engine/ui/Rect.h"
#include "game/ui/theme/GradientMesh.h"
#include "game/ui/theme/ThemeManager.h"

namespace ui {

void CurveGradient::UpdateUI(const std::string& themeColor) { gradient = ThemeManager::Get<Gradient>(themeColor); }

void CurveGradient::ChangeMesh(std::vector<UiVertex>& corners) const {
    TintMesh(corners, *Get<Rect>(), direction, [this](Vec2 place) { return gradient.At(place.x); });
}

}
