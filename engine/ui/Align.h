#pragma once

#include "engine/math/Math.h"

namespace engine {

/// Where something lies in a larger room.
enum class Align {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    Center,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
};

/// 0 is left and top, 1 right and bottom.
inline Vec2 Fractions(Align align) {
    int index = static_cast<int>(align);
    return Vec2(index % 3, index / 3) * 0.5f;
}

}
