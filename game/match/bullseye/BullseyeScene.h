#pragma once

namespace match {

class GameManager;

/// Adds the ball machine, the target and their displays to the scene, and the notices of a new high score. The HUD
/// must be there.
void MakeBullseye(GameManager& scene);

}
