#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// The samples of a file, one after the other or in pairs of left and right.
struct SoundFile {
    int channels = 1;
    int rate = 0;
    std::vector<int16_t> samples;

    /// Of an Ogg Vorbis file; none when there is no such file, or it can't be read.
    static SoundFile Read(const std::string& path);
};

}
