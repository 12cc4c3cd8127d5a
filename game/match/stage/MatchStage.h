#pragma once

namespace match {

class GameManager;

/// Adds what surrounds the players of a match to the scene: camera, crowd, referees, sounds, confetti, and the ball
/// machine of the practice.
void MakeStage(GameManager& scene);

}
