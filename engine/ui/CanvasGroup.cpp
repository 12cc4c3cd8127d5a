/*
 * Combines enabled groups from an object upwards: alphas multiply, so 0.5 under 0.5 gives 0.25,
 * and one false switches a flag off.
 */
#include "engine/ui/CanvasGroup.h"

namespace engine {

GroupState GroupState::Of(const SceneObject& object) {
    GroupState state;
    for (const SceneObject* above = &object; above; above = above->ParentObject()) {
        auto group = above->Get<CanvasGroup>();
        if (!group || !group->Enabled()) continue;
        state.alpha *= group->alpha;
        state.interactable &= group->interactable;
        state.blocksTouches &= group->blocksTouches;
        // Checked last, so this group's own values still count.
        if (group->ignoreParentGroups) break;
    }
    return state;
}

}
