#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace ui {

/// Makes what every scene can show, on one object that is kept until the app starts over: the popup service with its
/// views, the loading overlays, the cover of panel changes, the toast and the theme. One that is there already stays.
Ref<SceneObject> MakeSharedViews();

}
