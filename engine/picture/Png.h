/*
 * Declares reading and writing of PNG pictures.
 */
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/picture/Bitmap.h"

namespace engine {

/// Throws PictureError.
Bitmap DecodePng(std::span<const uint8_t> bytes);
// Throws PictureError when libpng can't write it.
std::vector<uint8_t> EncodePng(const Bitmap& picture);

}
