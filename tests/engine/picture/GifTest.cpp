#include "engine/picture/Gif.h"

#include "tests/engine/picture/GifFile.h"
#include "tests/support/Test.h"

using namespace engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> Rows(const Gif& gif) {
    std::vector<std::string> rows;
    for (const Gif::Frame& frame : gif.frames) {
        std::string& row = rows.emplace_back();
        for (int x = 0; x < gif.width; ++x) {
            Pixel pixel = frame.picture.At(x, 0);
            row += pixel.a == 0 ? '.' : pixel.r ? 'r' : pixel.g ? 'g' : 'b';
        }
    }
    return rows;
}

}

TEST(Gif, DrawsEachFrameOverWhatTheLastOneLeft) {
    const std::pair<int, const char*> cases[] = {{0, "rgbg"}, {1, "rgbg"}, {2, "r..g"}, {3, "rrrg"}};
    for (auto [disposal, last] : cases) {
        Gif gif = DecodeGif(GifFile({{"rrrr"}, {"gb", 1, 0, disposal}, {".g", 2}}));
        EXPECT_THAT(Rows(gif), ElementsAre("rrrr", "rgbr", last)) << "disposal " << disposal;
    }
    EXPECT_THAT(Rows(DecodeGif(GifFile({{".r.", 0, 0, 3}, {"g"}}))), ElementsAre(".r.", "g.."));
}

TEST(Gif, TellsSizeTimesAndLoops) {
    Gif gif = DecodeGif(GifFile({{"rgb", 0, 25}, {"r", 0, 0}}, 300));
    EXPECT_EQ(gif.width, 3);
    EXPECT_EQ(gif.height, 1);
    EXPECT_EQ(gif.loopCount, 300);
    EXPECT_FLOAT_EQ(gif.frames[0].seconds, 0.25f);
    EXPECT_FLOAT_EQ(gif.frames[1].seconds, 0.1f);
    EXPECT_EQ(DecodeGif(GifFile({{"r"}}, 0)).loopCount, 0);
    EXPECT_EQ(DecodeGif(GifFile({{"r"}})).loopCount, 1);
}

TEST(Gif, CutsOffWhatLiesOutsideThePicture) {
    EXPECT_THAT(Rows(DecodeGif(GifFile({{"rrr"}, {"gggg", 2, 0, 2}, {"b", 9}, {"b"}}))),
                ElementsAre("rrr", "rrg", "rr.", "br."));
}
