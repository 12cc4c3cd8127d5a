#pragma once

#include "game/Namespaces.h"

namespace match {

class CameraMovement;
class GameManager;

/// Adds what surrounds the players of a match to the scene: court, camera, crowd, referees, sounds, confetti, and the
/// way out of the practice.
void MakeStage(GameManager& scene);
/// Its camera alone, which follows nobody at first.
Ref<CameraMovement> MakeMatchCamera();

}
