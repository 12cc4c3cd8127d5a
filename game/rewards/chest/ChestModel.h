#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/gameContent/data/LootBoxType.h"

namespace rewards {

/// A chest in the colours of its kind, in the middle of the parent. It is inactive; its first child has the
/// `ChestAnimationController`, and clips that lead from the drop to the close.
SceneObject& MakeChestModel(SceneObject& parent, LootBoxType kind);

}
