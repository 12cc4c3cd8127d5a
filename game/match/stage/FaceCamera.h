/*
 * Each frame aims the object at the point twice as far away as the camera, on the same line.
 */
#pragma once

#include "engine/render/Camera.h"

namespace match {

/// Turns towards the main camera.
class FaceCamera : public engine::Component {
public:
    engine::Ref<engine::Camera> camera;

    void OnStart() override { camera = engine::Camera::Main(); }
    void OnFrame() override {
        if (camera) Place().LookAt(2.0f * camera->Place().Position() - Place().Position());
    }
};

}
