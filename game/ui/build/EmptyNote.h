#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace ui {

/// Says in the middle of a view why its list is empty, below a picture. Its parent is a column, hidden at first.
Ref<Label> EmptyNote(SceneObject& view, const std::string& text = "");

}
