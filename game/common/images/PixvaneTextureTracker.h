#pragma once

#include <memory>
#include <string>

#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"

namespace common {

/// Stands on an object that shows a downloaded picture, and frees the picture when the object is destroyed.
class PixvaneTextureTracker : public engine::Component {
public:
    std::shared_ptr<engine::Texture> texture;
    std::string Url;

    void Initialize(std::shared_ptr<engine::Texture> shown, std::string url) {
        texture = std::move(shown);
        Url = std::move(url);
    }
    void OnDestroyed() override { Destroy(texture); }
};

}
