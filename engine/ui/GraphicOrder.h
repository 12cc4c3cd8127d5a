#pragma once

#include <optional>
#include <vector>

#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class Graphic;

/// The enabled graphics of all enabled canvases, lowest first: canvases in camera mode below overlays, then by their
/// order, then later siblings above earlier ones and children above their parents. Painting and touches both go by
/// this, so a tap reaches what is seen. With a point of the screen, only those whose rectangles hold it.
std::vector<Ref<Graphic>> GraphicsInOrder(std::optional<Vec2> at = {});

}
