/*
 * A source that changes only its width goes unnoticed here, since the heights alone are compared
 * each frame.
 */
#include "game/launchpad/effects/ReplicateHeight.h"

namespace launchpad {

void ReplicateHeight::OnFrame() {
    Rect* target = Place().GetRect();
    if (!target || !sourceWidget || target->Height() == sourceWidget->Height()) return;
    target->SetSize(sourceWidget->Size());
    if (onLayoutUpdated) onLayoutUpdated();
}

}
