#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace character {

/// The template of `CharacterRendererView`: a camera, a place for the champ and a background for each rarity.
Ref<SceneObject> MakePortraitStudio();

}
