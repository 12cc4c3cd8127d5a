#pragma once

#include "engine/app/Clock.h"
#include "engine/scene/SceneObject.h"

namespace match {

/// Rises along its own up axis.
class MoveUp : public engine::Component {
public:
    /// Metres a second.
    float speed = 0;

    void OnFrame() override {
        Place().SetPosition(Place().Position() + Place().Up() * speed * engine::Time().FrameTime());
    }
};

}
