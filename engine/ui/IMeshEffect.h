#pragma once

#include <vector>

#include "engine/math/Math.h"
#include "engine/picture/Bitmap.h"

namespace engine {

/// A corner of what is drawn, as seen from the rectangle's pivot.
struct UiVertex {
    Vec2 position{0, 0};
    Pixel color;
};

/// A component that moves or colours the corners of the graphic on the same object, while it is enabled.
class IMeshEffect {
public:
    virtual ~IMeshEffect() = default;
    virtual void ChangeMesh(std::vector<UiVertex>& corners) const = 0;
};

}
