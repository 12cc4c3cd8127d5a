#pragma once

namespace match {

class GameManager;

/// Adds the buttons of the player's gear abilities to the match scene, at the lower edge of the screen.
void MakeAbilityButtons(GameManager& scene);

}
