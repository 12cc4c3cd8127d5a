#pragma once

#include <vector>

#include "engine/math/Math.h"
#include "engine/object/Ref.h"

namespace engine {

class Canvas;
class Graphic;
class SceneObject;

struct TouchHit {
    Ref<SceneObject> object;
    Ref<Graphic> graphic;
    Ref<Canvas> canvas;
};

/// All widgets that a touch at this place of the screen could reach, topmost first: in the order of their canvases, and
/// on one canvas later siblings above earlier ones and children above their parents.
std::vector<TouchHit> HitsAt(Vec2 point);

/// What takes the touch. Empty when there is no widget.
Ref<SceneObject> HitAt(Vec2 point);

/// What a tap there clicks: the topmost widget, or the nearest above it that takes clicks. Nothing for a moment after a
/// tap there has opened or closed a layer.
Ref<SceneObject> TapTargetAt(Vec2 point);

/// The first finger is, or was when it was last seen, over a widget.
bool PointerOverUi();

}
