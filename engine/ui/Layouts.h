#pragma once

#include <vector>

#include "engine/app/Global.h"
#include "engine/object/Ref.h"

namespace engine {

class Canvas;
class LayoutController;
class Rect;
class SceneObject;

/// Gives the canvases and layouts of one app their turn. The game speaks to the functions of Layout.h.
class Layouts {
public:
    Layouts();

    void Join(Canvas& canvas);
    void Join(LayoutController& controller);

    void Update();
    void Rebuild(Rect& rect);
    void Mark(Rect& rect) { marked_.push_back(&rect); }

    static inline Global<Layouts> Current;

private:
    void FitCanvases();
    void RebuildMarked();
    void Forget(const SceneObject& top);
    void Arrange(const SceneObject* top);
    /// At `top` and below, or everywhere; from the top down.
    std::vector<LayoutController*> Controllers(const SceneObject* top);

    std::vector<Ref<Canvas>> canvases_;
    std::vector<Ref<LayoutController>> controllers_;
    std::vector<Ref<Rect>> marked_;
};

}
