#pragma once

namespace match {

class GameManager;

/// Adds to the match scene what shows gear abilities at work: effects on the court, and a list for each side.
void MakeAbilityEffects(GameManager& scene);

}
