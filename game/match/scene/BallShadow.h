#pragma once

#include "engine/render/MeshRenderer.h"

namespace match {

/// Lies on the ground below the ball, the smaller the higher it flies.
class BallShadow : public engine::Component {
public:
    engine::Ref<engine::MeshRenderer> shadowDecal;

    void OnFrame() override;
};

}
