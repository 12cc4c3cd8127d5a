#pragma once

#include "engine/scene/SceneObject.h"

namespace match {

/// Destroys its object after a while.
class Lifetime : public engine::Component {
public:
    /// Seconds.
    float lifetime = 0;

    void OnStart() override { engine::Destroy(&Owner(), lifetime); }
};

}
