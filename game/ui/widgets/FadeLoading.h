#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenHandle.h"
#include "game/Namespaces.h"

namespace engine {
class Image;
}

namespace ui {

/// Dots that pulse one after another, also while the game stands still.
class FadeLoading : public Component {
public:
    std::vector<Ref<Image>> dotImages;
    /// How faint a dot gets, 0 to 1.
    float minAlpha = 0;

    void OnEnabled() override { StartRoutine(pulsing_, Pulse()); }
    void OnDisabled() override;

private:
    Routine Pulse();

    Running pulsing_;
    std::vector<TweenHandle> pulses_;
};

}
