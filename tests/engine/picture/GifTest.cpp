/*
 * Decodes small GIFs made by GifFile and compares the result as text. Frames turns each decoded
 * frame back into the letters GifFile takes, so input and expectation can be read side by side.
 * Some tests change single bytes of the finished file to reach what GifFile can't write.
 */
#include "engine/picture/Gif.h"

#include "tests/engine/picture/GifFile.h"
#include "tests/support/Test.h"

using namespace engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> Frames(const Gif& gif) {
    std::vector<std::string> frames;
    for (const Gif::Frame& frame : gif.frames) {
        std::string& rows = frames.emplace_back();
        for (int y = 0; y < gif.height; ++y) {
            if (y > 0) rows += '/';
            for (int x = 0; x < gif.width; ++x) {
                // Each frame's picture has the size of the whole GIF, with earlier frames already
                // drawn in. Testing r, then g, is enough because the palette has pure colours.
                Pixel pixel = frame.picture.At(x, y);
                rows += pixel.a == 0 ? '.' : pixel.r ? 'r' : pixel.g ? 'g' : 'b';
            }
        }
    }
    return frames;
}

}

TEST(Gif, DrawsEachFrameOverWhatTheLastOneLeft) {
    // The second frame makes "rgbr", and the third draws g at 3 and nothing at 2. What shows at 1
    // and 2 is therefore the work of the disposal: kept (gb), cleared (..) or put back (rr).
    const std::pair<int, const char*> cases[] = {{0, "rgbg"}, {1, "rgbg"}, {2, "r..g"}, {3, "rrrg"}};
    for (auto [disposal, last] : cases) {
        Gif gif = DecodeGif(GifFile({{"rrrr"}, {"gb", 1, 0, disposal}, {".g", 2}}));
        EXPECT_THAT(Frames(gif), ElementsAre("rrrr", "rgbr", last)) << "disposal " << disposal;
    }
    // Before the first frame there was nothing, so bringing that back leaves an empty picture.
    EXPECT_THAT(Frames(DecodeGif(GifFile({{".r.", 0, 0, 3}, {"g"}}))), ElementsAre(".r.", "g.."));
}

TEST(Gif, TellsSizeTimesAndLoops) {
    Gif gif = DecodeGif(GifFile({{"rgb", 0, 25}, {"r", 0, 0}}, 300));
    EXPECT_EQ(gif.width, 3);
    EXPECT_EQ(gif.height, 1);
    EXPECT_EQ(gif.loopCount, 300);
    EXPECT_FLOAT_EQ(gif.frames[0].seconds, 0.25f);
    // A delay of 0 is read as a tenth of a second.
    EXPECT_FLOAT_EQ(gif.frames[1].seconds, 0.1f);
    EXPECT_EQ(DecodeGif(GifFile({{"r"}}, 0)).loopCount, 0);
    // No loop block means playing once, while a stored 0 is passed on as 0.
    EXPECT_EQ(DecodeGif(GifFile({{"r"}})).loopCount, 1);
}

TEST(Gif, CutsOffWhatLiesOutsideThePicture) {
    // Of gggg at 2 just one column fits, and clearing it must stay within the picture too. The b
    // at 9 lies wholly outside and changes nothing.
    EXPECT_THAT(Frames(DecodeGif(GifFile({{"rrr"}, {"gggg", 2, 0, 2}, {"b", 9}, {"b"}}))),
                ElementsAre("rrr", "rrg", "rr.", "br."));
}

TEST(Gif, PutsInterlacedRowsInTheirPlace) {
    std::vector<uint8_t> file = GifFile({{"r/g/b/r/r/g/g/b/b"}});
    // 42 = 6 for the signature, 7 for the screen, 12 for four colours, 8 for the control block and
    // 9 into the image descriptor. A loop block would shift it.
    file[42] |= 0x40; // the frame's mark for rows 0, 8, 4, 2, 6, 1, 3, 5, 7
    EXPECT_THAT(Frames(DecodeGif(file)), ElementsAre("r/g/r/g/b/b/r/b/g"));
}

TEST(Gif, RefusesAFrameOfBillionsOfPixelsBeforeReadingIt) {
    auto file = GifFile({{"r"}});
    const uint8_t frame[] = {',', 0, 0, 0, 0, 1, 0, 1, 0};
    // The separator, left and top take 5 bytes, then come width and height. Filled with 255 they
    // say 65535 x 65535, over 4 billion pixels.
    auto size = std::ranges::search(file, frame).begin() + 5;
    std::fill_n(size, 4, 255);
    EXPECT_THAT([&] { DecodeGif(file); }, testing::ThrowsMessage<PictureError>(testing::HasSubstr("too long")));
}
