#pragma once

#include <functional>
#include <string_view>

#include "engine/animation/Animator.h"
#include "game/Namespaces.h"

namespace match {

/// Gives an animator's clips their looks: in every frame it says which state plays, and for how long it has.
class ClipFollower : public Component {
public:
    using Show = std::function<void(std::string_view state, float seconds)>;

    Ref<Animator> animator;
    Show show;

    /// Follows as long as the animator's object is active.
    static void Add(const Ref<Animator>& animator, Show show);

    void OnLateFrame() override;
};

Ref<Animator> AddAnimator(SceneObject& object, AnimatorController controller);
/// In the state "Show" while the parameter is true, else in "Hidden".
Ref<Animator> AddSwitch(SceneObject& object, const char* parameter = "Show");
/// In the state of the trigger's name for so many seconds after it, else in "Hidden".
Ref<Animator> AddOneShot(SceneObject& object, const char* trigger, float seconds);

/// The scale of something that jumped up so many seconds ago: a little too large at first, then 1.
float PopScale(float seconds);

}
