#pragma once

#include "game/match/simulation/Trajectory.h"

namespace match {

class CourtOption;

/// Everything that shapes a shot's flight. Peers and bots compute the same one, so nothing else may enter.
struct FlightRules {
    /// Vertical; 0 stands for the engine's gravity.
    float gravity = 0;
    bool serving = false;
    /// Of the court, for the hitter's play style.
    float bounce = 0.8f;
    float friction = 1;
    /// The hitter's gear.
    float topSpin = 0;
    float backSpin = 0;
    float bounceHeight = 0;
};

/// The flight of a ball hit at `start` with this velocity, step by step in single precision.
Trajectory ComputeFlight(engine::Vec3 start, engine::Vec3 velocity, const FlightRules& rules);

}
