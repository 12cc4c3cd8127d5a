#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace common {

/// Moves its object in a straight line to a place that may itself move.
class LerpObject : public engine::Component {
public:
    /// From where it is now, after the delay.
    void Move(engine::Ref<engine::SceneObject> destination, float duration, float delay,
              std::function<void()> onComplete);

    void OnFrame() override;

private:
    bool shouldMove_ = false;
    engine::Ref<engine::SceneObject> destination_;
    float duration_ = 0;
    float elapsedTime_ = 0;
    engine::Vec3 startPos_{0, 0, 0};
    float waitDuration_ = 0;
    std::function<void()> onComplete_;
};

}
