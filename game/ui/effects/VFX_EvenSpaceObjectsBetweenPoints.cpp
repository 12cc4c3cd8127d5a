/*
 * Places the objects anew each frame, by their index: three stand at 0, 0.5 and 1 of the way.
 */
#include "game/ui/effects/VFX_EvenSpaceObjectsBetweenPoints.h"

namespace ui {

void VFX_EvenSpaceObjectsBetweenPoints::OnFrame() {
    auto corners = rectTransform->WorldCorners();
    // At least 1, so that a single object causes no division by zero.
    float gaps = std::max(static_cast<float>(objectList.size()) - 1, 1.0f);
    for (size_t i = 0; i < objectList.size(); ++i) {
        Vec2 place = Lerp(corners[0], corners[3], static_cast<float>(i) / gaps);
        objectList[i]->transform.SetPosition({place, Place().Position().z});
    }
}

}
