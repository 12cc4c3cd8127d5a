/*
 * Decodes an Ogg Vorbis file into 16-bit samples: the buffer gets its size from the length the
 * file states, then is filled piece by piece.
 */
#include "engine/speaker/SoundFile.h"

#include <vorbis/vorbisfile.h>

namespace engine {

SoundFile SoundFile::Read(const std::string& path) {
    OggVorbis_File file;
    SoundFile sound;
    if (ov_fopen(path.c_str(), &file) != 0) return sound;
    const vorbis_info& info = *ov_info(&file, -1);
    sound.channels = info.channels;
    sound.rate = static_cast<int>(info.rate);
    // The total counts a left and right pair as one; a negative one, an error, becomes 0.
    sound.samples.resize(static_cast<size_t>(std::max<ogg_int64_t>(ov_pcm_total(&file, -1), 0) * info.channels));
    auto* next = reinterpret_cast<char*>(sound.samples.data());
    const char* end = next + sound.samples.size() * sizeof(int16_t);
    constexpr int wordSize = sizeof(int16_t), isSigned = 1, bigEndian = std::endian::native == std::endian::big;
    while (next < end) {
        int section;
        long read = ov_read(&file, next, static_cast<int>(std::min<long>(end - next, 1 << 16)), bigEndian, wordSize,
                            isSigned, &section);
        // 0 is the end, less is an error. Samples not reached stay 0, which is silence.
        if (read <= 0) break;
        next += read;
    }
    ov_clear(&file);
    return sound;
}

}
