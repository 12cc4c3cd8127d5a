#pragma once

namespace match {

class GameManager;

/// Adds what tells the player of a match to the scene: both sides, the umpire's calls, the score and the countdowns.
void MakeMatchHud(GameManager& scene);

}
