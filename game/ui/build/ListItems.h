#pragma once

#include "game/ui/build/Boxes.h"

namespace ui {

/// Another kind of item for a `LongList`, by the name that `NewItem` takes.
void AddListItem(const Ref<ListView>& list, const std::string& name, const LongListStyle& style,
                 const std::function<void(SceneObject& row)>& fillItem);

}
