#pragma once

#include <vector>

#include "engine/math/Color.h"

namespace engine {

/// Colours that run into one another, and opacities that do so by themselves. Keys stand in order of time, 0..1.
class Gradient {
public:
    struct ColorKey {
        Color color;
        float time = 0;
        bool operator==(const ColorKey&) const = default;
    };
    struct AlphaKey {
        float alpha = 1;
        float time = 0;
        bool operator==(const AlphaKey&) const = default;
    };

    std::vector<ColorKey> colorKeys{{}};
    std::vector<AlphaKey> alphaKeys{{}};

    /// White and opaque where there are no keys.
    Color At(float time) const;
    bool operator==(const Gradient&) const = default;
};

}
