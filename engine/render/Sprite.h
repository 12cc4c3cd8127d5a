#pragma once

#include <memory>
#include <string>

#include "engine/math/Math.h"
#include "engine/render/Texture.h"

namespace engine {

/// A texture made ready for images, or a picture of the app's content that is known by its name alone.
class Sprite {
public:
    explicit Sprite(std::string name, Vec2 size = {100, 100}) : name(std::move(name)), size(size) {}
    explicit Sprite(std::shared_ptr<Texture> whole, Vec2 pivot = {0.5f, 0.5f})
        : name(whole->name), texture(std::move(whole)), size(texture->Width(), texture->Height()), pivot(pivot) {}

    std::string name;
    std::shared_ptr<Texture> texture;
    /// In pixels.
    Vec2 size;
    /// As fractions of the size.
    Vec2 pivot{0.5f, 0.5f};
    /// So many pixels at each edge keep their size in a sliced image.
    float border = 0;
};

}
