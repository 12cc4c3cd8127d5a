/*
 * Moves the object a part of the remaining way to its placeholder in each frame.
 */
#include "game/launchpad/effects/LerpToPlaceholder.h"

#include "game/ui/OptionalParts.h"

namespace launchpad {

void LerpToPlaceholder::OnFrame() {
    if (!placeholderTransform) return;
    Vec3 from = Place().Position(), to = placeholderTransform->transform.Position();
    // At the origin it hasn't been laid out yet.
    if (to.x * to.x + to.y * to.y + to.z * to.z < 1) return;
    // A frame of 0.02 s covers a fifth of the distance; from 0.1 s on it arrives at once.
    Place().SetPosition(from + (to - from) * Clamp01(Time().FrameTime() * 10));
}

void LerpToPlaceholder::OnEnabled() { SetVisible(placeholderTransform, true); }
void LerpToPlaceholder::OnDisabled() { SetVisible(placeholderTransform, false); }

}
