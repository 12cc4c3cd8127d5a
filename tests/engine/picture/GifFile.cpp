#include "tests/engine/picture/GifFile.h"

#include <gif_lib.h>

#include "tests/support/Test.h"

std::vector<uint8_t> GifFile(const std::vector<GifPart>& parts, int loops) {
    std::vector<uint8_t> bytes;
    auto append = [](GifFileType* file, const GifByteType* data, int count) {
        auto* target = static_cast<std::vector<uint8_t>*>(file->UserData);
        target->insert(target->end(), data, data + count);
        return count;
    };
    int error = 0;
    GifFileType* file = EGifOpen(&bytes, append, &error);
    EGifSetGifVersion(file, true);
    const GifColorType colors[] = {{9, 9, 9}, {255, 0, 0}, {0, 255, 0}, {0, 0, 255}};
    ColorMapObject* map = GifMakeMapObject(4, colors);
    EGifPutScreenDesc(file, static_cast<int>(parts[0].row.size()), 1, 2, 0, map);
    GifFreeMapObject(map);
    if (loops >= 0) {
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
        int width = static_cast<int>(part.row.size());
        EGifPutImageDesc(file, part.left, 0, width, 1, false, nullptr);
        std::vector<GifPixelType> line;
        for (char letter : part.row) line.push_back(static_cast<GifPixelType>(std::string(".rgb").find(letter)));
        EGifPutLine(file, line.data(), width);
    }
    EXPECT_EQ(EGifCloseFile(file, &error), GIF_OK);
    return bytes;
}
