/*
 * Fills one line of a feed, fits its background to the length of the name and removes the line
 * when its time is up. Initialize sets the text before measuring it, then starts the fade.
 */
#include "game/match/hud/PowerUpFeed_Entry.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace match {

void PowerUpFeed_Entry::Initialize(const std::string& name, const std::string& points, float entryDuration,
                                   float fadeOutDuration, bool animateFromRight) {
    SetText(entryText, name);
    SetText(pointsText, points);
    ScaleBackgroundBasedOnTextLength(animateFromRight);
    StartRoutine(FadeOut(entryDuration, fadeOutDuration));
}

void PowerUpFeed_Entry::ScaleBackgroundBasedOnTextLength(bool animateFromRight) {
    if (!BG || !entryText) return;
    // With the default ranges a name of 15 characters lies halfway from 12 to 18, so the width is
    // 0.3375. From the right the left anchor becomes 0.6625.
    float length = InverseLerp(BG_textLengthFactorMinMax.x, BG_textLengthFactorMinMax.y,
                               static_cast<float>(entryText->CharacterCount()));
    float width = Lerp(BG_lengthScaleMinMax.x, BG_lengthScaleMinMax.y, length);
    if (animateFromRight)
        BG->anchorMin.x = 1 - width;
    else
        BG->anchorMax.x = width;
}

Routine PowerUpFeed_Entry::FadeOut(float entryDuration, float fadeOutDuration) {
    co_await Seconds(entryDuration);
    co_await Tween::Fade(Get<CanvasGroup>(), 0, fadeOutDuration).Ease(Ease::Linear);
    // The whole object goes, not just this component.
    Destroy(Ref(&Owner()));
}

}
