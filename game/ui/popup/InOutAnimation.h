#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Animator;
}

namespace ui {

/// Shows and hides its object through an animator's "Show" and "Hide", with the sounds of a popup.
class InOutAnimation : public Component {
public:
    Ref<Animator> anim;
    /// Seconds from the trigger until the object is switched on or off.
    float delayTime = 0.5f;

    void PlayInAnim();
    void PlayOutAnim();

private:
    Routine Play(std::string trigger, bool active);

    /// Only the latest wish counts: what is shown again while it leaves stays.
    Running playing_;
};

}
