#pragma once

#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// Draws the graphic of the same object once more behind it.
class Shadow : public Component {
public:
    Color color{0, 0, 0, 0.5f};
    Vec2 distance{1, -1};
};

}
