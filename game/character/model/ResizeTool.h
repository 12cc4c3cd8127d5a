#pragma once

#include "engine/render/Texture.h"
#include "game/Namespaces.h"

namespace character {

/// Brings the picture of a champ to the size in which it is saved.
class ResizeTool {
public:
    /// Changes the texture itself; only logs when its pixels are gone.
    static void Resize(Texture& texture2D, int targetX, int targetY, Texture::Filter filter);
};

}
