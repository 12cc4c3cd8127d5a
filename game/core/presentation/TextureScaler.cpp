/*
 * Resizes pixel data in one of two ways, chosen by the filter. Scale makes the choice for both
 * public methods: point filtering picks single source pixels, and anything else goes to the
 * bitmap's own Scaled. One method builds a new texture from a readable copy of the source, while
 * the other replaces the pixels and the filter of the texture it is given.
 */
#include "game/core/presentation/TextureScaler.h"

namespace core {

namespace {

// Each target pixel takes the source pixel at its proportional place, rounded down. From 4 pixels
// to 2, x = 0 and 1 read columns 0 and 2; from 2 to 4 the columns are 0, 0, 1, 1. As x stays below
// width, the result stays below the source's width. The product is formed in 64 bits so that it
// can't overflow an int.
Bitmap NearestPixels(const Bitmap& from, int width, int height) {
    Bitmap to(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            to.At(x, y) = from.At(static_cast<int>(int64_t{x} * from.Width() / width),
                                  static_cast<int>(int64_t{y} * from.Height() / height));
    return to;
}

Bitmap Scale(const Bitmap& from, int width, int height, Texture::Filter filterMode) {
    // An empty source has no pixel that could be picked, so it takes the other path even with
    // point filtering.
    bool nearest = filterMode == Texture::Filter::Point && from.Area() > 0;
    return nearest ? NearestPixels(from, width, height) : from.Scaled(width, height);
}

}

std::shared_ptr<Texture> TextureScaler::GetScaledTexture(const Texture& src, int width, int height,
                                                         Texture::Filter filterMode) {
    return std::make_shared<Texture>(Scale(src.Read(), width, height, filterMode));
}

void TextureScaler::ScaleTexture(Texture& tex, int width, int height, Texture::Filter filterMode) {
    tex.pixels = Scale(tex.pixels, width, height, filterMode);
    tex.filter = filterMode;
}

}
