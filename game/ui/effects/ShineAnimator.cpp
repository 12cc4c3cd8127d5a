/*
 * Drives two properties of the image's material. OnCreated remembers the intensity that the
 * material came with, SetCanAnimate switches between that and 0, and OnFrame moves the offset.
 */
#include "game/ui/effects/ShineAnimator.h"

#include "engine/render/Material.h"

namespace ui {

void ShineAnimator::OnCreated() {
    image_ = Get<Image>();
    if (!image_ || !image_->material) return;
    // Without its own copy, each change would show on the other images that share the material.
    image_->material = image_->material->Copy();
    shineIntensity_ = image_->material->Get(ShineIntensityProperty, shineIntensity_);
}

void ShineAnimator::SetCanAnimate(bool canAnimate) {
    canAnimate_ = canAnimate;
    SetShineIntensity(canAnimate ? shineIntensity_ : 0);
}

void ShineAnimator::OnFrame() {
    if (canAnimate_) SetIfPresent(ShineOffsetProperty, animation.At(static_cast<float>(Time().GameTime())));
}

void ShineAnimator::SetIfPresent(const char* property, float value) {
    if (image_ && image_->material && image_->material->Has(property)) image_->material->Set(property, value);
}

}
