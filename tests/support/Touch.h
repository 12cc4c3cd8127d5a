#pragma once

#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class Component;
class SceneObject;

// What a player's finger does, with the frames that it takes. Whatever lies topmost at the place gets it.

void Tap(Vec2 point);
/// In the middle of a widget.
void Tap(Ref<SceneObject> widget);
void Tap(Ref<Component> widget);

void Drag(Vec2 from, Vec2 to, int frames = 10);

/// The middle of a widget on the screen.
Vec2 MiddleOf(Ref<SceneObject> widget);
Vec2 MiddleOf(Ref<Component> widget);

}
