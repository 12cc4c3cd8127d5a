#pragma once

#include "game/Namespaces.h"

namespace match {

class PlayerHUD;

/// The plate of one side in its upper corner.
SceneObject& MakeSidePlate(SceneObject& parent, bool isPlayer);

/// What all kinds of matches show of a side: picture, name and score, and what developers can call up.
void FillSide(PlayerHUD& hud, bool isPlayer);

/// The groove below the name, for a bar of stamina or health.
SceneObject& AddGroove(const PlayerHUD& hud);

}
