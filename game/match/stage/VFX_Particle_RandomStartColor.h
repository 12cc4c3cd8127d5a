#pragma once

#include <vector>

#include "engine/animation/ParticleSystem.h"

namespace match {

/// Gives its effects one colour of a palette, which the "ACE!" text takes too.
class VFX_Particle_RandomStartColor : public engine::Component {
public:
    std::vector<engine::Color> listColorPalette;
    std::vector<engine::Ref<engine::ParticleSystem>> listParticleSystems;

    void OnStart() override;
};

}
