/*
 * Holds a colour for each corner of a rectangle, transparent black until set.
 */
#pragma once

#include "engine/math/Color.h"
#include "game/Namespaces.h"

namespace ui {

struct CornerColors {
    Color topLeftColor{0, 0, 0, 0};
    Color topRightColor{0, 0, 0, 0};
    Color bottomRightColor{0, 0, 0, 0};
    Color bottomLeftColor{0, 0, 0, 0};
};

}
