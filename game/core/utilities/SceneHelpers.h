#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace engine {
class Graphic;
class Rect;
}

namespace core {

class TransformExtensions {
public:
    static void DestroyAllChildren(engine::Ref<engine::SceneObject> transform);
    /// Flies there in a straight line after the delay, also when the destination moves.
    static void LerpToDestination(engine::Ref<engine::SceneObject> transformToMove,
                                  engine::Ref<engine::SceneObject> destination, float duration, float delay,
                                  std::function<void()> onComplete = nullptr);
};

class SceneObjectExtensions {
public:
    /// Draws the object above its surroundings; it still takes touches.
    static void HighlightObject(engine::Ref<engine::SceneObject> target, int sortingOrder);
    static void UnHighlightObject(engine::Ref<engine::SceneObject> target);
};

class RectTransformExtensions {
public:
    /// The rectangle stays where it is on the screen.
    static void SetPivot(engine::Ref<engine::Rect> rectTransform, engine::Vec2 pivot);
};

class GraphicExtensions {
public:
    static void SetAlpha(engine::Ref<engine::Graphic> graphic, float alpha);
};

}
