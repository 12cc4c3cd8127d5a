#pragma once

#include "engine/animation/Gradient.h"
#include "engine/scene/Component.h"

namespace engine {

/// Colours the graphic of the same object along one direction.
class GradientEffect : public Component {
public:
    Gradient gradient;
    /// In degrees; 0 runs from left to right.
    float angle = 0;
};

}
