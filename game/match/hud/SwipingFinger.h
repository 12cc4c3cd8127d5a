#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace match {

/// A hand that shows a swipe, again and again, along a line of dots.
class SwipingFinger {
public:
    SwipingFinger() = default;
    explicit SwipingFinger(SceneObject& parent);

    /// Places in the parent, and the seconds since the first swipe has begun.
    void Show(Vec2 from, Vec2 to, float seconds) const;

private:
    Ref<Image> hand_;
    std::vector<Ref<Image>> dots_;
};

}
