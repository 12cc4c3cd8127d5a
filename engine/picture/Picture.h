#pragma once

#include <cstdint>
#include <span>

#include "engine/picture/Bitmap.h"
#include "engine/picture/PictureError.h"
#include "engine/picture/Png.h"

namespace engine {

/// PNG or JPEG, told apart by content. Throws PictureError.
Bitmap DecodePicture(std::span<const uint8_t> bytes);

}
