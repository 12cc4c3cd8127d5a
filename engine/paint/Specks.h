#pragma once

#include <optional>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Math.h"

namespace engine {

class ParticleSystem;

/// One particle as it is seen: a small dot in the world, or a scrap of paper.
struct Speck {
    Vec3 at;
    float size;
    Color color;
    /// Radians by which a scrap has tumbled. Dots have none.
    std::optional<float> tumbled;
};

/// Those in the air now. They follow from the time, so nobody keeps them.
std::vector<Speck> SpecksOf(const ParticleSystem& system);

}
