#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/picture/Bitmap.h"
#include "engine/picture/PictureError.h"

namespace engine {

/// An animated picture. Each frame is the whole picture as it looks at that moment.
struct Gif {
    struct Frame {
        Bitmap picture;
        float seconds = 0;
    };

    int width = 0;
    int height = 0;
    /// How often it plays; 0 is for ever.
    int loopCount = 1;
    std::vector<Frame> frames;
};

/// Throws PictureError.
Gif DecodeGif(std::span<const uint8_t> bytes);

}
