#pragma once

#include "engine/scene/SceneObject.h"

namespace match {

/// Lets an object sway about the place, rotation and scale that the scene gave it.
class SimpleFloating : public engine::Component {
public:
    bool animPos = true;
    engine::Vec3 posAmplitude{1, 1, 1}, posSpeed{1, 1, 1};
    bool animRot = true;
    /// In degrees.
    engine::Vec3 rotAmplitude{20, 20, 20}, rotSpeed{1, 1, 1};
    bool animScale = false;
    /// As a part of the scale.
    engine::Vec3 scaleAmplitude{0.1f, 0.1f, 0.1f}, scaleSpeed{1, 1, 1};
    /// Lets several sway one after another.
    float startAnimOffset = 0;

    engine::Vec3 origPos{0, 0, 0}, origRot{0, 0, 0}, origScale{1, 1, 1};

    void OnCreated() override;
    void OnFrame() override;
};

}
