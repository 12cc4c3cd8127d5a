#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Math.h"

namespace engine {

class ParticleSystem;

/// One particle as it is seen: a small dot in the world.
struct Speck {
    Vec3 at;
    float size;
    Color color;
};

/// Those in the air now. They follow from the time, so nobody keeps them.
std::vector<Speck> SpecksOf(const ParticleSystem& system);

}
