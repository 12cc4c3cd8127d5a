/*
 * Takes pictures through encoding, decoding and scaling, and feeds the decoders files that are
 * cut, altered or lying about their size. PNG comes from the engine's own encoder, JPEG from
 * libjpeg and GIF from GifFile, so each format has a source of valid bytes to start from. What
 * can't be decoded has to end in a PictureError and in no other exception.
 */
#include "engine/picture/Picture.h"

#include <cstdio>
#include <cstdlib>

// These need what stands above.
#include <jpeglib.h>

#include "engine/picture/Gif.h"
#include "tests/engine/picture/GifFile.h"
#include "tests/support/Test.h"

using namespace engine;
using File = std::vector<uint8_t>;

namespace {

constexpr Pixel red{255, 0, 0, 255}, green{0, 255, 0, 255};

// Alpha is x * y, so the first row and column are fully transparent but still coloured. A PNG
// round trip that dropped the colour of invisible pixels would be noticed. Products above 255
// wrap: 23 * 16 = 368 is stored as 112.
Bitmap Gradient(int width, int height) {
    Bitmap picture(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            picture.At(x, y) = {static_cast<uint8_t>(x * 9), static_cast<uint8_t>(y * 9), 100,
                                static_cast<uint8_t>(x * y)};
    return picture;
}

File JpegFile(const Bitmap& picture, bool progressive, const std::vector<jpeg_scan_info>& scans = {}) {
    jpeg_compress_struct info{};
    jpeg_error_mgr errors{};
    // The standard handler ends the program on an error, so a wrong setup here stops the whole
    // test run.
    info.err = jpeg_std_error(&errors);
    jpeg_create_compress(&info);
    unsigned char* buffer = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&info, &buffer, &size);
    info.image_width = static_cast<JDIMENSION>(picture.Width());
    info.image_height = static_cast<JDIMENSION>(picture.Height());
    info.input_components = 4;
    // Four bytes a pixel with the last one ignored, so the rows of a Bitmap can be passed as they
    // are. The colour space has to be set before jpeg_set_defaults, which derives the file's
    // settings from it.
    info.in_color_space = JCS_EXT_RGBX;
    jpeg_set_defaults(&info);
    jpeg_set_quality(&info, 95, TRUE);
    if (progressive) jpeg_simple_progression(&info);
    // A given list replaces the scans chosen above. libjpeg keeps the pointer, so the list must
    // live until the compression is finished.
    if (!scans.empty()) info.scan_info = scans.data(), info.num_scans = static_cast<int>(scans.size());
    jpeg_start_compress(&info, TRUE);
    for (int y = 0; y < picture.Height(); ++y) {
        // libjpeg asks for a mutable row but just reads it when compressing.
        auto row = const_cast<JSAMPROW>(&picture.At(0, y).r);
        jpeg_write_scanlines(&info, &row, 1);
    }
    // buffer and size are final only after this call. Destroying the compressor doesn't free the
    // buffer, which belongs to the caller and came from malloc.
    jpeg_finish_compress(&info);
    jpeg_destroy_compress(&info);
    File file(buffer, buffer + size);
    std::free(buffer);
    return file;
}

File SampleGif() { return GifFile({{"rgb", 0, 10}, {".r", 1, 10}}, 0); }

}

TEST(Picture, PngKeepsEveryPixel) {
    for (auto [width, height] : {std::pair(1, 1), {20, 13}}) {
        Bitmap picture = Gradient(width, height);
        EXPECT_EQ(DecodePicture(EncodePng(picture)), picture);
    }
    // A picture without pixels can't be written as PNG.
    EXPECT_THROW(EncodePng(Bitmap()), PictureError);
}

TEST(Picture, JpegComesOutOpaqueAndNearlyTheSame) {
    // Neither 20 nor 12 is a multiple of 16, so blocks at the border are partly filled. The
    // corners are checked because they lie away from the edge between red and blue, where the loss
    // is greatest.
    Bitmap picture(20, 12, red);
    for (int y = 6; y < 12; ++y)
        for (int x = 0; x < 20; ++x) picture.At(x, y) = {0, 0, 255, 255};
    for (bool progressive : {false, true}) {
        Bitmap decoded = DecodePicture(JpegFile(picture, progressive));
        ASSERT_EQ(decoded.Width(), 20);
        ASSERT_EQ(decoded.Height(), 12);
        EXPECT_GT(decoded.At(19, 0).r, 240);
        EXPECT_GT(decoded.At(0, 11).b, 240);
        EXPECT_LT(decoded.At(0, 11).r, 15);
        EXPECT_EQ(decoded.At(0, 0).a, 255);
    }
}

TEST(Picture, ScalesByMixingNeighbours) {
    Bitmap pair(2, 1);
    pair.At(0, 0) = {0, 0, 0, 255};
    pair.At(1, 0) = {200, 100, 0, 255};
    // Pixel centres are matched: wide's four fall at -0.25, 0.25, 0.75 and 1.25 of pair. The outer
    // two are held at the border, the inner ones mix to 200 * 0.25 = 50 and 200 * 0.75 = 150.
    Bitmap wide = pair.Scaled(4, 2);
    for (int y = 0; y < 2; ++y) {
        EXPECT_EQ(wide.At(0, y), pair.At(0, 0));
        EXPECT_EQ(wide.At(1, y), (Pixel{50, 25, 0, 255}));
        EXPECT_EQ(wide.At(2, y), (Pixel{150, 75, 0, 255}));
        EXPECT_EQ(wide.At(3, y), pair.At(1, 0));
    }
    pair.At(0, 0) = {0, 0, 0, 0};
    // Colours are weighted by alpha: (0 * 0 + 200 * 255) / 255 = 200, while alpha itself is the
    // plain mean, 127.5, rounded up.
    EXPECT_EQ(pair.Scaled(1, 1).At(0, 0), (Pixel{200, 100, 0, 128})) << "the invisible black must not darken";
    EXPECT_EQ(Bitmap(500, 400, green).Scaled(60, 60), Bitmap(60, 60, green));
    EXPECT_THROW(pair.Scaled(-1, 5), PictureError);
    // 2^60 pixels: the size has to be refused, not multiplied into something that overflows.
    EXPECT_THROW(pair.Scaled(1 << 30, 1 << 30), PictureError);
}

// Under the sanitizers this also shows reads beyond the data and leaks on the way out.
TEST(Picture, DamagedFilesAreErrors) {
    const Bitmap picture = Gradient(24, 17);
    const struct {
        const char* name;
        File file;
        // Bytes at the end that a decoder may do without. A PNG's closing chunk has 12: length,
        // type and checksum, 4 each.
        size_t dispensableEnd;
    } cases[] = {
        {"png", EncodePng(picture), 12},
        {"jpeg", JpegFile(picture, false), 0},
        {"progressive", JpegFile(picture, true), 0},
        {"gif", SampleGif(), 0},
    };
    for (const auto& [name, file, dispensableEnd] : cases) {
        auto decode = [&](std::span<const uint8_t> bytes) {
            if (std::string_view(name) == "gif")
                DecodeGif(bytes);
            else
                DecodePicture(bytes);
        };
        EXPECT_NO_THROW(decode(file)) << name;
        // The cut is copied into a vector of just that length, so that a read past it leaves the
        // allocation and the sanitizer sees it.
        for (size_t length = 0; length + dispensableEnd < file.size(); ++length)
            EXPECT_THROW(decode(File(file.begin(), file.begin() + static_cast<long>(length))), PictureError)
                << name << " cut to " << length << " of " << file.size();
        // A changed byte may still give a valid picture, so both outcomes pass. Another type of
        // exception would leave the test and fail it.
        for (size_t i = 0; i < file.size(); ++i)
            for (uint8_t flip : {0x01, 0x80, 0xff}) {
                File changed = file;
                changed[i] ^= flip;
                try {
                    decode(changed);
                } catch (const PictureError&) {
                }
            }
    }
}

// A scan of a few bytes takes the time of the whole picture: that of a large one could last for minutes.
TEST(Picture, AJpegInHundredsOfScansIsRefused) {
    // One scan with the mean values of all three colours, then one for each of the 63 waves of
    // each colour: 1 + 3 * 63 = 190 scans for 8 x 8 pixels.
    std::vector<jpeg_scan_info> scans{{3, {0, 1, 2}, 0, 0, 0, 0}};
    for (int color = 0; color < 3; ++color)
        for (int wave = 1; wave < 64; ++wave) scans.push_back({1, {color}, wave, wave, 0, 0});
    EXPECT_THROW(DecodePicture(JpegFile(Gradient(8, 8), true, scans)), PictureError);
}

TEST(Picture, HugeSizesAreRefusedBeforeMemoryIsTaken) {
    auto expectRefusal = [](auto decode, const File& file) {
        try {
            decode(file);
            ADD_FAILURE() << "accepted";
        } catch (const PictureError& error) {
            // The size in the message shows that the size was the reason, and not some other
            // damage. 0x7f7f is 32639.
            EXPECT_THAT(error.what(), testing::HasSubstr("32639 x 32639"));
        }
    };
    File png = EncodePng(Bitmap(1, 1));
    const uint8_t header[] = {0, 0, 0x7f, 0x7f, 0, 0, 0x7f, 0x7f, 8, 6, 0, 0, 0, 0xb1, 0x47, 0x1b, 0xe4};
    // The sizes start at 16, after the signature (8) and the chunk's length and type (4 each). The
    // checksum is replaced with them, or the header would be refused for that instead.
    std::copy(std::begin(header), std::end(header), png.begin() + 16);
    expectRefusal(DecodePicture, png);

    File jpeg = JpegFile(Bitmap(8, 8), false);
    const uint8_t frame[] = {0xff, 0xc0};
    // Marker (2), length (2) and precision (1) stand before height and width.
    std::fill_n(std::search(jpeg.begin(), jpeg.end(), std::begin(frame), std::end(frame)) + 5, 4, 0x7f);
    expectRefusal(DecodePicture, jpeg);

    File gif = SampleGif();
    // The sizes follow the 6 bytes of the signature.
    std::fill_n(gif.begin() + 6, 4, 0x7f);
    expectRefusal(DecodeGif, gif);
}
