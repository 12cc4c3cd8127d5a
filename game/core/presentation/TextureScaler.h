/*
 * Declares two static ways to resize a texture: one leaves the source as it is and returns a new
 * shared texture, the other works in place. Both use trilinear filtering unless the caller asks
 * for something else.
 */
#pragma once

#include <memory>

#include "engine/render/Texture.h"
#include "game/Namespaces.h"

namespace core {

/// Stretches pictures to a size.
class TextureScaler {
public:
    static std::shared_ptr<Texture> GetScaledTexture(const Texture& src, int width, int height,
                                                     Texture::Filter filterMode = Texture::Filter::Trilinear);
    /// Changes the texture itself.
    static void ScaleTexture(Texture& tex, int width, int height,
                             Texture::Filter filterMode = Texture::Filter::Trilinear);
};

}
