#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace character {

/// Turns an effect and lets it bob around its parent.
class vfxCircular : public Component {
public:
    /// Degrees per second about each own axis.
    Vec3 speed{0, 0, 0};
    float bobSpeed = 0, bobAmount = 0;
    /// How far from the parent; the height is the bobbing.
    Vec3 bobMove{0, 0, 0};

    void OnFrame() override;
};

}
