#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rect.h"

namespace engine {

class Canvas;

/// Base of what stands on a canvas. Adding one makes sure that the object has a `Rect`.
class Widget : public Component {
public:
    Rect& GetRect() const;
    /// The nearest one here or above.
    Ref<Canvas> GetCanvas() const;

protected:
    void OnAdded() override { Owner().GetOrAdd<Rect>(); }
};

}
