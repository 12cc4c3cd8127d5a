#pragma once

#include "engine/data/Enum.h"
#include "engine/math/Math.h"
#include "game/Namespaces.h"

namespace ui {

ENUM(SwipeDirection, Up, Down, Left, Right, UpLeft, UpRight, DownLeft, DownRight, Click, None)

/// A swipe between two points of the screen.
struct SwipeData {
    Vec2 StartPosition{0, 0};
    Vec2 EndPosition{0, 0};
    SwipeDirection Direction = SwipeDirection::None;
    /// In degrees, 0 to 360, counter-clockwise from the right.
    float Angle = 0;
};

}
