#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace character {

/// A court before full stands at sunset, for a champ who stands at its origin and looks along z.
Ref<SceneObject> MakeEveningCourt(Ref<SceneObject> parent);

}
