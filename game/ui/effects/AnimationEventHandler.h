#pragma once

#include "engine/animation/Animator.h"
#include "game/Namespaces.h"

namespace ui {

/// Lets clips and cards switch the flags of the animator on its object.
class AnimationEventHandler : public Component {
public:
    void SetParameterTrue(const std::string& parameterName);
    void SetParameterFalse(const std::string& parameterName);

    void OnCreated() override;

private:
    Ref<Animator> animator_;
};

}
