#pragma once

#include <vector>

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// A rectangle around its object that code asks for by a point of the plane, such as where a finger is.
class TouchArea : public Component {
public:
    Vec2 size{1, 1};
    /// Of its middle, as seen from the object.
    Vec2 offset{0, 0};

    bool Contains(Vec2 worldPoint) const;
    /// All enabled ones there, oldest first.
    static std::vector<Ref<TouchArea>> At(Vec2 worldPoint);

    void OnEnabled() override;
    void OnDisabled() override;
};

}
