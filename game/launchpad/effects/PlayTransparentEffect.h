#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Fades its object in or out, ever more slowly. Faded out, the object is switched off.
class PlayTransparentEffect : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    float currentAlphaValue = 1, targetAlphaValue = 1;
    bool allowTransit = false;
    float speedToVisible = 5, speedToHide = 5;
    /// So near its target it is there.
    float minDifference = 0.05f;

    void PlayTransition(bool show);
    void UpdateWidgets(float alpha);

    void OnFrame() override;
    void OnDisabled() override;
};

}
