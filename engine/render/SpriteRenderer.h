#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"

namespace engine {

/// Shows a sprite in the world.
class SpriteRenderer : public Renderer {
public:
    std::shared_ptr<Sprite> sprite;
    Color color;
};

}
