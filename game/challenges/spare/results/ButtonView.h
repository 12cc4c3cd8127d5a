#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace battle {

/// A button of a result, with a bar that fills while the screen counts down to pressing it.
struct ButtonView {
    Ref<SceneObject> sceneObject;
    Ref<Label> text;
    Ref<Button> button;
    /// May be absent.
    Ref<Slider> buttonFillSlider;

    void Show(bool show) const { sceneObject->SetActive(show); }
    void SetFill(float part) const {
        PauseAnimation();
        if (buttonFillSlider) buttonFillSlider->Set(part);
    }
    void AnimateLeftToRight(float startTime, float totalTime) const {
        SetFill(startTime / totalTime);
        Tween::To(buttonFillSlider, &Slider::Value, &Slider::Set, 1, totalTime - startTime).Ease(Ease::Linear);
    }
    void PauseAnimation() const {
        if (buttonFillSlider) Tween::Kill(buttonFillSlider);
    }
};

}
