#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Lets two animated pictures take turns, each time with another face.
class AutoScrollLoop : public Component {
public:
    std::vector<std::shared_ptr<Sprite>> m_mockProfilePics;
    /// Its length sets the pace.
    AnimationClip m_clipInfo;
    Ref<Animator> m_animFirstChild, m_animSecondChild;

    void OnCreated() override { ChangeFace(m_animFirstChild); }
    void OnEnabled() override { StartRoutine(rotationRoutine_, Rotate()); }
    void OnDisabled() override { rotationRoutine_.Stop(); }

private:
    void ChangeFace(const Ref<Animator>& child);
    Routine Rotate();

    bool showFirst_ = false;
    Running rotationRoutine_;
};

}
