#pragma once

#include <functional>
#include <vector>

#include "engine/math/Color.h"
#include "engine/ui/IMeshEffect.h"
#include "game/Namespaces.h"

namespace engine {
class Rect;
}

namespace ui {

/// Multiplies each corner's colour by the one at its place in the rectangle: (0, 0) is the lower left, (1, 1) the upper
/// right. The places are turned about the middle by `direction`.
void TintMesh(std::vector<UiVertex>& corners, const Rect& rect, Vec2 direction,
              const std::function<Color(Vec2 place)>& colorAt);

}
