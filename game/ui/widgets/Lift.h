#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/ui/build/SortingOrder.h"

namespace engine {
class Canvas;
}

namespace ui {

/// Brings widgets above a shade, where they are seen and can be touched, and puts them back as they were.
class Lift {
public:
    /// One that is absent is skipped.
    void Raise(const Ref<SceneObject>& widget, int sortingOrder = SortingOrder::Guide + 1);
    void PutBack();

private:
    struct Raised {
        Ref<Canvas> canvas;
        bool overrideSorting;
        int sortingOrder;
        /// What the widget didn't have.
        std::vector<Ref<Component>> added;
    };

    std::vector<Raised> raised_;
};

}
