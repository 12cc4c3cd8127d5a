#pragma once

#include "engine/animation/ParticleSystem.h"
#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace ui {

/// Lets the button on its object give way, flash and sparkle when it is tapped.
class VFX_UI_Button : public Component {
public:
    float pressScale = 1;
    /// Of each step.
    float pressDuration = 0;
    /// May be absent.
    Ref<Image> buttonImageHighlight;
    Color buttonImageHighlightColor;
    std::vector<Ref<ParticleSystem>> vfxList_OnClick;

    void OnClick();
    void PlayVFX_OnClick();

    void OnCreated() override;
    void OnEnabled() override { button_->onClick.Add(this, &VFX_UI_Button::OnClick); }
    void OnDisabled() override;

private:
    Ref<Button> button_;
    TweenHandle press_;
};

}
