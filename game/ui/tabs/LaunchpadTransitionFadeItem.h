/*
 * An item that changes only its alpha: preparing sets it to the end opposite the one that
 * `Transition` fades to.
 */
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/ui/tabs/LaunchpadTransitionItemBase.h"

namespace launchpad {

/// Fades in and out where it stands.
class LaunchpadTransitionFadeItem : public LaunchpadTransitionItemBase {
public:
    float fadeDuration = 0.25f;

    void OnCreated() override;
    void Transition(bool show, std::function<void()> onComplete) override;
    void PreShow() override { Group()->alpha = 0; }
    void PreHide() override { Group()->alpha = 1; }

private:
    // Adds a missing group, so callers use the result unchecked.
    Ref<CanvasGroup> Group() { return Owner().GetOrAdd<CanvasGroup>(); }
};

}
