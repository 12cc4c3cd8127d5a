#pragma once

#include <memory>

#include "engine/math/Area.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Texture;

/// Shows a texture, or a part of it, stretched to its rectangle.
class RawImage : public Graphic {
public:
    std::shared_ptr<Texture> texture;
    /// The part that is seen, as fractions of the texture.
    Area uv{0, 0, 1, 1};
};

}
