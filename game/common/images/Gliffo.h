#pragma once

#include <memory>
#include <vector>

#include "engine/crypto/Bytes.h"
#include "engine/render/Texture.h"

namespace common {

/// An animated picture, ready to be shown.
struct Gliffo {
    struct GifTexture {
        std::shared_ptr<engine::Texture> texture;
        float seconds = 0;
    };

    std::vector<GifTexture> frames;
    /// 0 is for ever.
    int loopCount = 0;
    int width = 0;
    int height = 0;

    /// From the bytes of a GIF file. Throws PictureError.
    static Gliffo Decode(engine::ByteView gif, engine::Texture::Filter filter = engine::Texture::Filter::Bilinear,
                         engine::Texture::Wrap wrap = engine::Texture::Wrap::Clamp);
};

}
