/*
 * Picks the decoder by the first bytes of the data and throws when neither kind fits.
 */
#include "engine/picture/Picture.h"

#include <algorithm>
#include <initializer_list>

#include "engine/picture/Jpeg.h"

namespace engine {

namespace {

bool StartsWith(std::span<const uint8_t> bytes, std::initializer_list<uint8_t> start) {
    // The size is compared first, so that short or empty data isn't read beyond its end.
    return bytes.size() >= start.size() && std::equal(start.begin(), start.end(), bytes.begin());
}

}

Bitmap DecodePicture(std::span<const uint8_t> bytes) {
    if (StartsWith(bytes, {0x89, 'P', 'N', 'G'})) return DecodePng(bytes);
    if (StartsWith(bytes, {0xff, 0xd8, 0xff})) return DecodeJpeg(bytes);
    throw PictureError("this is neither a PNG nor a JPEG picture");
}

}
