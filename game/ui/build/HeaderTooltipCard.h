#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// A column on a card that hangs below a widget, above the rest of its screen, and is inactive at first. `side` says
/// where the two are flush: 0 at the left, 1 at the right.
SceneObject& MakeHeaderTooltipCard(SceneObject& widget, float side = 0.5f, float width = 560);

}
