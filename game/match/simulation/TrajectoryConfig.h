#pragma once

#include "engine/math/Math.h"

namespace match {

/// A shot as a developer types it in, to tune the shot model without a match.
struct TrajectoryConfig {
    /// Of the swipe, in inches and seconds.
    float DragDistance = 2.4f;
    float DragTime = 1.5f;
    /// At the hit.
    float BallHeight = 2.1f;
    /// Stands for the champ's power.
    float HandedStat = 30;
    bool Serving = false;
    engine::Vec3 Target{0, 0, 0};
};

}
