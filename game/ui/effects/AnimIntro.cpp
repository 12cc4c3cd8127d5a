/*
 * Starts up to four tweens together, each behind its own flag and with the same duration and
 * delay. They set only the end values, so the object must already stand at its start when animate
 * is called.
 */
#include "game/ui/effects/AnimIntro.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"

namespace ui {

void AnimIntro::animate() {
    if (animateTranslate) Tween::MoveY(introTransform, endY, duration).Ease(Ease::OutQuart).Delay(delay);
    if (animateScale) Tween::Scale(introTransform, endScale, duration).Ease(Ease::OutElastic).Delay(delay);
    if (animateAlpha) Tween::Fade(Get<CanvasGroup>(), 1, duration).Delay(delay);
    if (animateAlphaSpriteRenderer) Tween::Fade(Get<SpriteRenderer>(), 1, duration).Delay(delay);
}

}
