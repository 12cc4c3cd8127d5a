#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

struct Color;

struct Pixel {
    uint8_t r = 0, g = 0, b = 0, a = 0;
    bool operator==(const Pixel&) const = default;
};

/// Channels outside 0..1 are cut off.
Pixel ToPixel(Color color);

/// A picture in memory, rows from top to bottom.
class Bitmap {
public:
    /// 256 MB: the largest photos of phone cameras fit.
    static constexpr size_t mostPixels = 64 << 20;

    Bitmap() = default;
    /// Throws PictureError when there would be more.
    Bitmap(int width, int height, Pixel fill = {});

    int Width() const { return width_; }
    int Height() const { return height_; }
    size_t Area() const { return pixels_.size(); }
    Pixel& At(int x, int y) { return pixels_[Index(x, y)]; }
    const Pixel& At(int x, int y) const { return pixels_[Index(x, y)]; }
    /// All rows, top first.
    Pixel* Data() { return pixels_.data(); }
    const Pixel* Data() const { return pixels_.data(); }

    /// Stretched to the size with bilinear filtering.
    Bitmap Scaled(int width, int height) const;

    bool operator==(const Bitmap&) const = default;

private:
    size_t Index(int x, int y) const {
        return static_cast<size_t>(y) * static_cast<size_t>(width_) + static_cast<size_t>(x);
    }

    int width_ = 0;
    int height_ = 0;
    std::vector<Pixel> pixels_;
};

}
