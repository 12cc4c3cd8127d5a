#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Lets hair and cloth swing behind the bones of a rig.
class DynamicBone : public Component {
public:
    /// Each swings with all below it; a slot may be empty.
    std::vector<Ref<SceneObject>> roots;
    /// 0 follows the animation, 1 swings freely.
    float blendWeight = 1;
};

}
