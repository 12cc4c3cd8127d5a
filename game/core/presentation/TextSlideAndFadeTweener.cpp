/*
 * Replaces a text by sliding a copy with the new words in while the old one slides out, both
 * fading. `Tween` clones the visible text and starts the animations; `OnSlideEnded` then destroys
 * the old text and the temporary mask. `visibleTextTransform_` moves to the copy as soon as the
 * slide starts, `textTransform` only when it has ended.
 */
#include "game/core/presentation/TextSlideAndFadeTweener.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"

namespace core {

void TextSlideAndFadeTweener::OnCreated() {
    visibleTextTransform_ = textTransform;
    // The resting place, noted once before anything slides; each new text ends its slide here.
    if (textTransform) textAnchoredPosition_ = textTransform->anchoredPosition;
}

void TextSlideAndFadeTweener::SetText(const std::string& text) {
    Ref<Rect> shown = visibleTextTransform_ ? visibleTextTransform_ : textTransform; // it may not be awake yet
    if (auto label = shown ? shown->Get<Label>() : Ref<Label>()) label->text = text;
}

std::string TextSlideAndFadeTweener::GetText() const {
    auto label = visibleTextTransform_ ? visibleTextTransform_->Get<Label>() : Ref<Label>();
    return label ? label->text : "";
}

// Gives an anchored position, not a distance from the resting place. Down and Left swap the two
// vectors: with y of -50 in `fadeInVector` and 50 in `fadeOutVector`, Up enters at -50 and leaves
// to 50, while Down enters at 50 and leaves to -50. The other axis is set to 0.
Vec2 TextSlideAndFadeTweener::Offset(bool comingIn) const {
    bool swapped = direction == SlideDirection::Down || direction == SlideDirection::Left;
    Vec2 offset = comingIn != swapped ? fadeInVector : fadeOutVector;
    bool isVertical = direction == SlideDirection::Up || direction == SlideDirection::Down;
    return isVertical ? Vec2(0, offset.y) : Vec2(offset.x, 0);
}

void TextSlideAndFadeTweener::AddMask() {
    // Only components added here are remembered, so `OnSlideEnded` leaves alone an image or mask
    // that the object already had.
    if (!Get<Image>()) image_ = Owner().Add<Image>();
    if (Get<Mask>()) return;
    mask_ = Owner().Add<Mask>();
    mask_->showImage = showMaskImage;
}

void TextSlideAndFadeTweener::Tween(const std::string& textToDisplay, std::function<void(Ref<Rect>)> onTweenComplete) {
    Ref<Rect> leaving = visibleTextTransform_;
    // Without a visible text there is nothing to slide: the words are set directly and
    // `onTweenComplete` isn't called.
    if (!leaving) return SetText(textToDisplay);
    if (maskTextTransitions) AddMask();
    SceneObject& old = leaving->Owner();
    Ref<Rect> coming = Clone(leaving, old.Parent(), [&](Rect& rect) {
        rect.anchoredPosition = Offset(true);
        rect.Owner().name = old.name;
    });
    // Takes over the old text's place among its siblings.
    coming->Owner().SetSiblingIndex(old.SiblingIndex());
    visibleTextTransform_ = coming;
    // `SetText` writes to the copy, because `visibleTextTransform_` was changed just before. With
    // an empty text the copy keeps the old words.
    if (!textToDisplay.empty()) SetText(textToDisplay);

    auto hidingCanvas = old.GetOrAdd<CanvasGroup>(), showingCanvas = coming->Owner().GetOrAdd<CanvasGroup>();
    // The targets serve as starting values too: the old text starts where the new one ends, and
    // the reverse.
    hidingCanvas->alpha = fadeInTargetAlpha;
    showingCanvas->alpha = fadeOutTargetAlpha;
    engine::Tween::Fade(hidingCanvas, fadeOutTargetAlpha, fadeOutDuration);
    engine::Tween::Fade(showingCanvas, fadeInTargetAlpha, fadeInDuration);
    engine::Tween::MoveAnchored(coming, textAnchoredPosition_, animationDuration);
    // The end of this move ends the whole transition, so a `fadeOutDuration` longer than
    // `animationDuration` is cut short when the old text is destroyed.
    engine::Tween::MoveAnchored(leaving, Offset(false), animationDuration)
        .OnComplete(WhileAlive(this, [this, leaving, coming, onTweenComplete = std::move(onTweenComplete)] {
            OnSlideEnded(leaving, coming, onTweenComplete);
        }));
}

void TextSlideAndFadeTweener::OnSlideEnded(Ref<Rect> leaving, Ref<Rect> coming,
                                           const std::function<void(Ref<Rect>)>& onTweenComplete) {
    textTransform = coming;
    Destroy(Ref<SceneObject>(&leaving->Owner()));
    Destroy(image_);
    Destroy(mask_);
    // Runs last, so the callback finds `textTransform` already pointing to the new text and may
    // start the next slide.
    if (onTweenComplete) onTweenComplete(coming);
}

}
