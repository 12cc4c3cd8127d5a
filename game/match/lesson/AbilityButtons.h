#pragma once

namespace fue {

/// The champ wears gear with an ability that the player can let work.
bool HasAbilities();
/// On the court, in a lesson, whose other displays are hidden.
void ShowAbilityButtons();

}
