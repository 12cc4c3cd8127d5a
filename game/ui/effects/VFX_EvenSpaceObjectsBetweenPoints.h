#pragma once

#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace ui {

/// Keeps objects evenly spread along the lower edge of a rectangle. A single one stands at its left end.
class VFX_EvenSpaceObjectsBetweenPoints : public Component {
public:
    Ref<Rect> rectTransform;
    std::vector<Ref<SceneObject>> objectList;

    void OnFrame() override;
};

}
