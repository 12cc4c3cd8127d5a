#pragma once

#include <memory>
#include <string>

#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"

namespace common {

/// Stands on an object that shows a downloaded picture, and frees the picture when the last of the object and its
/// copies is destroyed.
class PixvaneTextureTracker : public engine::Component {
public:
    std::shared_ptr<engine::Texture> texture;
    std::string Url;

    void Initialize(std::shared_ptr<engine::Texture> shown, std::string url) {
        texture = std::move(shown);
        Url = std::move(url);
        users_ = std::make_shared<char>();
    }
    void OnDestroyed() override {
        if (users_.use_count() == 1) Destroy(texture);
        users_.reset();
    }

private:
    /// Shared with the copies.
    std::shared_ptr<char> users_;
};

}
