/*
 * Lets code instead of animation data draw what an animator plays: the follower sits on the
 * animator's object and passes the current state and its seconds to a callback. The Add functions
 * build small controllers whose states such callbacks can tell apart by name.
 */
#include "game/match/scene/ClipFollower.h"

namespace match {

void ClipFollower::Add(const Ref<Animator>& animator, Show show) {
    animator->Owner().Add<ClipFollower>([&](ClipFollower& follower) {
        follower.animator = animator;
        follower.show = std::move(show);
    });
}

void ClipFollower::OnLateFrame() {
    // Normalized time is a share of the clip: 0.5 of a clip of 0.4 seconds gives 0.2.
    if (const AnimationClip* clip = animator->Clip()) show(clip->State(), animator->NormalizedTime() * clip->length);
}

Ref<Animator> AddAnimator(SceneObject& object, AnimatorController controller) {
    return object.Add<Animator>(
        [&](Animator& made) { made.controller = std::make_shared<const AnimatorController>(std::move(controller)); });
}

Ref<Animator> AddSwitch(SceneObject& object, const char* parameter) {
    return AddAnimator(object, {.clips = {{.name = "Hidden"}, {.name = "Show"}},
                                .transitions = {{.parameter = parameter, .to = "Show"},
                                                {.parameter = parameter, .to = "Hidden", .when = false}}});
}

Ref<Animator> AddOneShot(SceneObject& object, const char* trigger, float seconds) {
    return AddAnimator(object, {.clips = {{.name = "Hidden"}, {.name = trigger, .length = seconds, .next = "Hidden"}}});
}

float PopScale(float seconds) {
    constexpr float growing = 0.12f, settling = 0.12f, first = 0.5f, largest = 1.08f;
    // Grows from 0.5 to 1.08, then settles to 1: 0.79 at 0.06 seconds, 1.04 at 0.18.
    return seconds < growing ? Lerp(first, largest, seconds / growing)
                             : Lerp(largest, 1, (seconds - growing) / settling);
}

}
