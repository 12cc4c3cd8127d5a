#include "game/launchpad/effects/PlayTransparentEffect.h"

namespace launchpad {

void PlayTransparentEffect::PlayTransition(bool show) {
    targetAlphaValue = show ? 1 : 0;
    allowTransit = true;
}

void PlayTransparentEffect::UpdateWidgets(float alpha) {
    if (canvasGroup) canvasGroup->alpha = alpha;
}

void PlayTransparentEffect::OnFrame() {
    if (!allowTransit) return;
    float speed = targetAlphaValue == 1 ? speedToVisible : speedToHide;
    currentAlphaValue += (targetAlphaValue - currentAlphaValue) * Clamp01(Time().FrameTime() * speed);
    allowTransit = std::abs(currentAlphaValue - targetAlphaValue) > minDifference;
    if (!allowTransit) currentAlphaValue = targetAlphaValue;
    UpdateWidgets(currentAlphaValue);
    if (!allowTransit && targetAlphaValue == 0) Owner().SetActive(false);
}

// A page that is left in the middle of a fade must not come back with a clear card that still takes taps.
void PlayTransparentEffect::OnDisabled() {
    if (!std::exchange(allowTransit, false)) return;
    currentAlphaValue = targetAlphaValue;
    UpdateWidgets(currentAlphaValue);
    if (targetAlphaValue == 0) Owner().SetActive(false);
}

}
