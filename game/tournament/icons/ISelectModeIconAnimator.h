#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"
#include "game/Namespaces.h"

namespace launchpad {

/// The moving icon of a mode.
class ISelectModeIconAnimator {
public:
    virtual ~ISelectModeIconAnimator() = default;

    virtual Ease EaseType() const = 0;
    virtual void SetEaseType(Ease ease) = 0;
    /// Remembers the pose at rest.
    virtual void Initialize() = 0;
    /// One pass.
    virtual void Animate() = 0;
    virtual Ref<engine::SceneObject> SceneObject() const = 0;
};

}
