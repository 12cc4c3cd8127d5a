#pragma once

#include "engine/scene/Component.h"

namespace match {

/// Plays the blast of confetti, each time a little higher or lower.
class RandomPitch : public engine::Component {
public:
    static constexpr const char* CONFETTI_BLAST_SFX = "Confetti_Blast_v1";

    float min = 0, max = 0;

    void Set();
};

}
