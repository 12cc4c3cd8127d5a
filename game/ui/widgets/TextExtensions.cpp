/*
 * Fades a label from its present alpha to 0 or 1 in 0.3 seconds, both ways through one helper.
 */
#include "game/ui/widgets/TextExtensions.h"

#include "engine/tween/Tween.h"

namespace ui {

namespace {

void FadeTo(float alpha, const Ref<Label>& text, std::function<void()> onComplete) {
    TweenHandle fade = Tween::Fade(text, alpha, 0.3);
    // Callers may leave out the callback, so an empty function isn't handed to the tween.
    if (onComplete) fade.OnComplete(std::move(onComplete));
}

}

void TextExtensions::FadeOutAnimation(const Ref<Label>& text, std::function<void()> OnFadeOutComplete) {
    FadeTo(0, text, std::move(OnFadeOutComplete));
}
void TextExtensions::FadeInAnimation(const Ref<Label>& text, std::function<void()> OnFadeInComplete) {
    FadeTo(1, text, std::move(OnFadeInComplete));
}

}
