/*
 * Averages each block of two by two pixels into one, row by row. An odd last row or column is
 * dropped: 5 by 3 becomes 2 by 1.
 */
#include "engine/paint/Halved.h"

namespace engine {

namespace {

/// Colours count by their opacity, so that what is invisible doesn't tint its neighbours.
Pixel Mean(Pixel a, Pixel b, Pixel c, Pixel d) {
    int opacity = a.a + b.a + c.a + d.a;
    if (opacity == 0) return {a.r, a.g, a.b, 0};
    // One opaque red pixel among three clear ones gives full red with an opacity of 255 / 4 = 63,
    // not a darker red.
    auto mean = [&](uint8_t Pixel::* channel) {
        return static_cast<uint8_t>((a.*channel * a.a + b.*channel * b.a + c.*channel * c.a + d.*channel * d.a) /
                                    opacity);
    };
    return {mean(&Pixel::r), mean(&Pixel::g), mean(&Pixel::b), static_cast<uint8_t>(opacity / 4)};
}

}

Bitmap Halved(const Bitmap& picture) {
    Bitmap half(picture.Width() / 2, picture.Height() / 2);
    Pixel* out = half.Data();
    for (int y = 0; y < half.Height(); ++y) {
        const Pixel *upper = &picture.At(0, 2 * y), *lower = upper + picture.Width();
        for (int x = 0; x < 2 * half.Width(); x += 2) *out++ = Mean(upper[x], upper[x + 1], lower[x], lower[x + 1]);
    }
    return half;
}

}
