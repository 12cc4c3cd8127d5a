#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Lays the boxes out anew, in this order, when the frame ends. Absent ones are skipped. Nothing happens for an owner
/// that isn't active, now or by then.
void RebuildAtEndOfFrame(Component& owner, std::vector<Ref<SceneObject>> boxes);

}
