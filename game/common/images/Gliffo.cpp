/*
 * Turns GIF bytes into textures, one for each decoded frame with its showing time; a PictureError
 * from the decoder passes through to the caller.
 */
#include "game/common/images/Gliffo.h"

#include "engine/picture/Gif.h"

namespace common {

Gliffo Gliffo::Decode(ByteView gif, Texture::Filter filter, Texture::Wrap wrap) {
    Gif decoded = DecodeGif(gif);
    Gliffo animation{.loopCount = decoded.loopCount, .width = decoded.width, .height = decoded.height};
    for (Gif::Frame& frame : decoded.frames) {
        // Moves the pixels out instead of copying them.
        auto texture = std::make_shared<Texture>(std::move(frame.picture));
        texture->filter = filter;
        texture->wrap = wrap;
        animation.frames.push_back({std::move(texture), frame.seconds});
    }
    return animation;
}

}
