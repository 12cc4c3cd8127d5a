#pragma once

#include "engine/script/Sight.h"

namespace engine {

// What a player's finger does, with the frames that it takes. Whatever lies topmost at the place gets it.

void Tap(Vec2 point);
/// In the middle of a widget.
void Tap(Ref<SceneObject> widget);
void Tap(Ref<Component> widget);

void Drag(Vec2 from, Vec2 to, int frames = 10);

}
