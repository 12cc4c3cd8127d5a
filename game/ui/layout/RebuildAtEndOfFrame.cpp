/*
 * Waits in a routine on the owner until the frame ends, then forces a rebuild of each box in turn.
 */
#include "game/ui/layout/RebuildAtEndOfFrame.h"

#include "engine/ui/Layout.h"

namespace ui {

namespace {

Routine Rebuild(std::vector<Ref<SceneObject>> boxes) {
    co_await EndOfFrame();
    for (const Ref<SceneObject>& box : boxes) ForceRebuild(box);
}

}

void RebuildAtEndOfFrame(Component& owner, std::vector<Ref<SceneObject>> boxes) {
    if (owner.Owner().ActiveInHierarchy()) owner.StartRoutine(Rebuild(std::move(boxes)));
}

}
