#pragma once

#include <memory>

#include "game/Namespaces.h"
#include "game/match/simulation/Trajectory.h"

namespace match {

class GameInstance;

/// Flies along a shot's path, and lies where it last bounced.
class PlaygroundBall : public Component {
public:
    std::shared_ptr<const Trajectory> trajectory;
    bool move = false;
    /// Since the hit.
    float ballTime = 0;

    void HitBall(Vec3 startPos, Vec3 velocity, float gravity, const GameInstance& game);
    /// Past the flight's end the ball stops.
    Vec3 GetBallPosition(float time);

    void OnFixedStep() override;
};

}
