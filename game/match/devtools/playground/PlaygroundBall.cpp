/*
 * Moves a ball along a flight computed in advance. HitBall stores the path and resets the time,
 * and each fixed step then places the ball, until GetBallPosition finds the path used up and
 * clears the flag.
 */
#include "game/match/devtools/playground/PlaygroundBall.h"

#include "engine/app/Clock.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

void PlaygroundBall::HitBall(Vec3 startPos, Vec3 velocity, float gravity, const GameInstance& game) {
    Place().SetPosition(startPos);
    trajectory = game.ball->GetTrajectory(startPos, velocity, gravity, false, true);
    ballTime = 0;
    move = true;
}

Vec3 PlaygroundBall::GetBallPosition(float time) {
    const std::vector<Vec3>& path = trajectory->positions;
    float steps = time / Clock::FixedStep;
    auto step = static_cast<size_t>(steps);
    if (step < path.size()) {
        size_t next = std::min(step + 1, path.size() - 1);
        // The path has one point per fixed step: 2.25 steps lie a quarter of the way from point 2
        // to point 3.
        return Slerp(path[step], path[next], steps - std::floor(steps));
    }
    move = false;
    return trajectory->bouncePositions.empty() ? path.back() : trajectory->bouncePositions.back().point;
}

void PlaygroundBall::OnFixedStep() {
    if (!move) return;
    Place().SetPosition(GetBallPosition(ballTime));
    ballTime += Clock::FixedStep;
}

}
