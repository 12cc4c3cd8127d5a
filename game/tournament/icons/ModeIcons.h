#pragma once

#include <memory>

#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/gameContent/data/GameModes.h"

namespace launchpad {

/// A square of this size with the mode's pictures and their `ISelectModeIconAnimator`.
SceneObject& MakeModeIcon(SceneObject& parent, gameContent::EventSelectModeType mode, float size = 96);
/// The one picture that stands for the mode.
const char* ModePicture(gameContent::EventSelectModeType mode);
/// Champs who play it, for places with room.
std::shared_ptr<Sprite> ModeScene(gameContent::EventSelectModeType mode);

}
