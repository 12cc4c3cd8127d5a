#pragma once

#include <cstdint>
#include <span>

#include "engine/picture/Bitmap.h"

namespace engine {

/// Throws PictureError.
Bitmap DecodeJpeg(std::span<const uint8_t> bytes);

}
