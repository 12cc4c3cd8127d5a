#pragma once

#include "engine/math/Math.h"

namespace engine {

/// One finger on the screen, as it is in this frame.
struct Touch {
    enum class Phase { Began, Moved, Still, Ended };

    int finger = 0;
    Phase phase = Phase::Began;
    /// In pixels, y up.
    Vec2 position{0, 0};
    /// Since the last frame.
    Vec2 delta{0, 0};
};

}
