/*
 * Sets the scale outright in each late frame from the clip's progress, so nothing adds up. Without
 * an enabled animator or a listed clip it is 1.
 */
#include "game/ui/effects/ClipSwell.h"

#include <numbers>

#include "engine/animation/Animator.h"

namespace launchpad {

void ClipSwell::OnLateFrame() {
    auto animator = Get<Animator>();
    const AnimationClip* clip = animator && animator->Enabled() ? animator->Clip() : nullptr;
    auto strength = clip ? strengths.find(clip->name) : strengths.end();
    if (strength == strengths.end()) return Place().SetLocalScale(1);
    float passes = animator->NormalizedTime();
    // A looping clip at 2.25 passes counts as 0.25; any other stays at 1, where the sine is back
    // near 0.
    float part = clip->loop ? passes - std::floor(passes) : std::min(passes, 1.0f);
    Place().SetLocalScale(1 + strength->second * std::sin(part * std::numbers::pi_v<float>));
}

}
