/*
 * Answers a tap with particles and a sequence of scale and highlight, listening only while
 * enabled. The button stays at `pressScale` until the highlight has faded, so it takes three steps
 * with a highlight and two without.
 */
#include "game/ui/effects/VFX_UI_Button.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace ui {

void VFX_UI_Button::OnCreated() {
    button_ = Get<Button>();
    SetColor(buttonImageHighlight, buttonImageHighlightColor.WithAlpha(0));
}

void VFX_UI_Button::OnDisabled() {
    if (button_) button_->onClick.Remove(this, &VFX_UI_Button::OnClick);
}

void VFX_UI_Button::OnClick() {
    PlayVFX_OnClick();
    // On a quick second tap two sequences would otherwise pull at the same scale.
    press_.Kill();
    TweenSequence press;
    press.Append(Tween::Scale(button_, pressScale, pressDuration));
    if (buttonImageHighlight)
        press.Join(Tween::Paint(buttonImageHighlight, buttonImageHighlightColor.WithAlpha(1), pressDuration))
            .Append(Tween::Fade(buttonImageHighlight, 0, pressDuration));
    press_ = press.Append(Tween::Scale(button_, 1, pressDuration));
}

void VFX_UI_Button::PlayVFX_OnClick() {
    for (const Ref<ParticleSystem>& particles : vfxList_OnClick)
        if (particles) particles->Play();
}

}
