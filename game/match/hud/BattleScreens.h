#pragma once

namespace match {

class GameManager;

/// Adds the displays of battles to the match scene.
void MakeBattleScreens(GameManager& scene);

}
