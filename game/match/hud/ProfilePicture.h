#pragma once

#include <string>

#include "engine/crypto/Bytes.h"
#include "engine/ui/Image.h"

namespace match {

/// A user's picture on an image. Whatever can't be loaded or read leaves the image as it is.
class ProfilePicture {
public:
    /// Addresses that end in ".gif" are animated pictures, of which the first frame is shown.
    static void Load(engine::Ref<engine::Image> image, const std::string& url);
    static void SetPngData(engine::Ref<engine::Image> image, engine::ByteView picture);
    static void SetGifData(engine::Ref<engine::Image> image, engine::ByteView gif);
};

}
