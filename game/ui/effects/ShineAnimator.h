#pragma once

#include "engine/animation/Curve.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace ui {

/// Moves the shine in the material of the image on its object.
class ShineAnimator : public Component {
public:
    static constexpr const char *ShineIntensityProperty = "_ShineIntensity", *ShineOffsetProperty = "_ShineOffset";

    /// The offset over the game's time.
    Curve animation;
    bool animateImmediately = true;

    bool CanAnimate() const { return canAnimate_; }
    void SetCanAnimate(bool canAnimate);
    /// Puts the shine out; it goes on moving.
    void Stop() { SetShineIntensity(0); }
    void SetShineIntensity(float intensity) { SetIfPresent(ShineIntensityProperty, intensity); }

    void OnCreated() override;
    void OnEnabled() override { SetCanAnimate(animateImmediately); }
    void OnDisabled() override { SetCanAnimate(false); }
    void OnFrame() override;

private:
    void SetIfPresent(const char* property, float value);

    Ref<Image> image_;
    bool canAnimate_ = false;
    float shineIntensity_ = 0;
};

}
