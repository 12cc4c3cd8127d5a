/*
 * Reads and writes PNG pictures in memory through libpng's simplified interface, whose failures
 * `Expect` turns into a `PictureError`.
 */
#include "engine/picture/Png.h"

#include <png.h>

#include <memory>
#include <string>

#include "engine/picture/PictureError.h"

namespace engine {

namespace {

/// libpng's own frame for callers that can't be jumped out of; it must be freed on every way out.
struct PngImage : png_image {
    PngImage() : png_image{} { version = PNG_IMAGE_VERSION; }
    PngImage(const PngImage&) = delete;
    ~PngImage() { png_image_free(this); }

    void Expect(int success) const {
        if (!success) throw PictureError(std::string("PNG: ") + message);
    }
};

}

Bitmap DecodePng(std::span<const uint8_t> bytes) {
    PngImage image;
    image.Expect(png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()));
    image.format = PNG_FORMAT_RGBA;
    // Files with 16 bits a channel that don't name their encoding are taken as sRGB, not as
    // linear.
    image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    Bitmap picture(static_cast<int>(image.width), static_cast<int>(image.height));
    // A row stride of 0 means that rows follow one another without gaps, as in `Bitmap`.
    image.Expect(png_image_finish_read(&image, nullptr, picture.Data(), 0, nullptr));
    return picture;
}

std::vector<uint8_t> EncodePng(const Bitmap& picture) {
    PngImage image;
    image.width = static_cast<png_uint_32>(picture.Width());
    image.height = static_cast<png_uint_32>(picture.Height());
    image.format = PNG_FORMAT_RGBA;
    // This is an upper limit, so one pass is enough. Writing puts the true length into `size`, to
    // which the bytes are then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<uint8_t> bytes(size);
    image.Expect(png_image_write_to_memory(&image, bytes.data(), &size, 0, picture.Data(), 0, nullptr));
    bytes.resize(size);
    return bytes;
}

}
