/*
 * Gives tooltips their opening and closing movement and their hold on the back key. Open only
 * activates the object and takes the key; AnimateIn is a separate step for the derived class.
 * Close frees the key at once but deactivates the object only when the shrinking ends. All
 * movements share one handle, so a new one replaces the old.
 */
#include "game/ui/popup/HeaderTooltip.h"

#include "engine/tween/Tween.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/text/StringExtensions.h"

namespace ui {

void HeaderTooltip::OnCreated() {
    rectTransform = Owner().GetOrAdd<Rect>();
    canvasGroup = Owner().GetOrAdd<CanvasGroup>();
}

void HeaderTooltip::OnDisabled() { TakeBackKey(false); }

void HeaderTooltip::TakeBackKey(bool take) {
    // The old value comes back from the exchange, so a repeated request does nothing. Close
    // followed by OnDisabled thus unregisters once.
    if (std::exchange(hasBackKey_, take) == take) return;
    take ? DeviceBackManager::RegisterListener(this) : DeviceBackManager::UnregisterListener(this);
}

void HeaderTooltip::Open() {
    Owner().SetActive(true);
    TakeBackKey(true);
}

void HeaderTooltip::Close(std::function<void()> onClosed) {
    TakeBackKey(false);
    AnimateOut([this, onClosed] {
        // The callback runs while the object is still active.
        if (onClosed) onClosed();
        Owner().SetActive(false);
    });
}

void HeaderTooltip::AnimateIn(std::function<void()> onComplete) {
    Place().SetLocalScale(Vec3(0));
    if (canvasGroup) canvasGroup->alpha = 0;
    Animate(1, Ease::OutBack, std::move(onComplete));
}

void HeaderTooltip::AnimateOut(std::function<void()> onComplete) { Animate(0, Ease::OutQuad, std::move(onComplete)); }

void HeaderTooltip::Animate(float to, Ease ease, std::function<void()> onComplete) {
    // Without this, a close still under way would deactivate a tooltip that has just been opened
    // again.
    movement_.Kill();
    movement_ = TweenSequence()
                    .Append(Tween::Scale(this, to, SCALE_DURATION).Ease(ease))
                    .Join(Tween::Fade(canvasGroup, to, FADE_DURATION).Ease(ease))
                    .Target(this);
    if (onComplete) movement_.OnComplete(std::move(onComplete));
}

std::string HeaderTooltip::Prepare(std::string_view text) {
    return StringExtensions::ReplaceOldBoldWithNewBoldFormat(text);
}
std::string HeaderTooltip::Prepare(const std::vector<std::string>& lines) { return Prepare(Join(lines, "\n")); }

}
