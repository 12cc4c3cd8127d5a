#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "game/Namespaces.h"

namespace ui {

/// Lets an object swell and shrink back. It may be started again at any moment, and always ends at the size that the
/// object had at rest.
class Pulse {
public:
    /// Larger by `growth` in so many seconds, and back in as many. Nothing without an object.
    void Play(Ref<SceneObject> object, float growth, double seconds, Ease ease = Ease::Linear);
    void Stop() { swelling_.Kill(); }

private:
    TweenHandle swelling_;
};

}
