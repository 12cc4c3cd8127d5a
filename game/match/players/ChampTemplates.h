#pragma once

#include "game/Namespaces.h"

namespace match {

/// The layer of the areas in which a tap sends the player's champ.
constexpr int tapLayer = 10;

// The two sides on the court, with their sounds, texts and signs; the champ's model is loaded into them.
Ref<SceneObject> MakePlayer();
Ref<SceneObject> MakeOpponent();

}
