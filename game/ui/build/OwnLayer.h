#pragma once

#include "game/Namespaces.h"

namespace ui {

/// For what comes or goes at a tap: the second of two quick ones doesn't reach what is there then (`DoubleTap`).
SceneObject& OwnLayer(SceneObject& object);

}
