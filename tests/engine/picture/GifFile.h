#pragma once

#include <cstdint>
#include <string>
#include <vector>

/// One frame of a small animation: "r", "g", "b" and "." for transparent, with "/" between rows.
struct GifPart {
    std::string rows;
    int left = 0;
    int hundredths = 0;
    /// 1 leaves the frame, 2 clears its area, 3 brings back what was there before.
    int disposal = 0;
};

/// As large as the first frame. Without a loop count the file says nothing about repeating.
std::vector<uint8_t> GifFile(const std::vector<GifPart>& parts, int loops = -1);
