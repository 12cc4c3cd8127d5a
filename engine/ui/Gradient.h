#pragma once

#include <vector>

#include "engine/math/Color.h"

namespace engine {

/// Colours and opacities along the way from 0 to 1. Keys stand in the order of their times.
struct Gradient {
    struct ColorKey {
        Color color;
        float time = 0;
    };
    struct AlphaKey {
        float alpha = 1;
        float time = 0;
    };

    std::vector<ColorKey> colors;
    std::vector<AlphaKey> alphas;

    /// White and opaque where there are no keys.
    Color At(float time) const;
};

}
