/*
 * Writes a GIF into memory with giflib from pictures spelled as letters. The order of calls is
 * that of the format: version, screen with the shared colours, the optional loop block, then for
 * each part its control block, its descriptor and its pixels. Closing the file completes the
 * bytes, so they are returned after that.
 */
#include "tests/engine/picture/GifFile.h"

#include <gif_lib.h>

#include "tests/support/Test.h"

namespace {

// Without a slash find gives npos, the largest size_t, and min falls back to the whole length:
// "r/g/b" is 1 wide, "rgb" is 3. Rows must be equally long, since the first one stands for all.
int Width(const GifPart& part) { return static_cast<int>(std::min(part.rows.find('/'), part.rows.size())); }
int Height(const GifPart& part) { return 1 + static_cast<int>(std::count(part.rows.begin(), part.rows.end(), '/')); }

}

std::vector<uint8_t> GifFile(const std::vector<GifPart>& parts, int loops) {
    std::vector<uint8_t> bytes;
    auto append = [](GifFileType* file, const GifByteType* data, int count) {
        auto* target = static_cast<std::vector<uint8_t>*>(file->UserData);
        target->insert(target->end(), data, data + count);
        // giflib takes a count other than the one it asked for as a failed write.
        return count;
    };
    int error = 0;
    GifFileType* file = EGifOpen(&bytes, append, &error);
    EGifSetGifVersion(file, true);
    // A letter's place in ".rgb" is its index here. Index 0 is named as transparent in each
    // control block, so its grey shouldn't show.
    const GifColorType colors[] = {{9, 9, 9}, {255, 0, 0}, {0, 255, 0}, {0, 0, 255}};
    ColorMapObject* map = GifMakeMapObject(4, colors);
    EGifPutScreenDesc(file, Width(parts[0]), Height(parts[0]), 2, 0, map);
    // The screen descriptor has its own copy of the map by now.
    GifFreeMapObject(map);
    if (loops >= 0) {
        // The count goes low byte first: 300 becomes 44, 1.
        const uint8_t block[] = {1, static_cast<uint8_t>(loops), static_cast<uint8_t>(loops >> 8)};
        EGifPutExtensionLeader(file, APPLICATION_EXT_FUNC_CODE);
        EGifPutExtensionBlock(file, 11, "NETSCAPE2.0");
        EGifPutExtensionBlock(file, 3, block);
        EGifPutExtensionTrailer(file);
    }
    for (const GifPart& part : parts) {
        GraphicsControlBlock control{part.disposal, false, part.hundredths, 0};
        GifByteType block[4];
        EGifPutExtension(file, GRAPHICS_EXT_FUNC_CODE, static_cast<int>(EGifGCBToExtension(&control, block)), block);
        // With no map of its own the frame uses the colours of the screen.
        EGifPutImageDesc(file, part.left, 0, Width(part), Height(part), false, nullptr);
        for (char letter : part.rows)
            if (letter != '/') EGifPutPixel(file, static_cast<GifPixelType>(std::string(".rgb").find(letter)));
    }
    EXPECT_EQ(EGifCloseFile(file, &error), GIF_OK);
    return bytes;
}
