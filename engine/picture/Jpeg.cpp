/*
 * Decodes a JPEG from memory into RGBA rows in two stages. `ReadHeader` finds the size, the caller
 * then makes a picture of that size, and `ReadRows` fills it. When either returns false, `Message`
 * tells why.
 */
#include "engine/picture/Jpeg.h"

#include <csetjmp>
#include <cstdio>
#include <string>

#include "engine/picture/PictureError.h"

// These need what stands above.
#include <jerror.h>
#include <jpeglib.h>

namespace engine {

namespace {

/// Programs write about ten. Each takes as much time as the picture is large, however short it is.
constexpr int MostScans = 100;

/// libjpeg leaves through a long jump, which destroys nothing. So the jump stays within `ReadHeader` and `ReadRows`,
/// which hold plain values only; the caller owns the picture and throws.
class JpegReader {
public:
    JpegReader() {
        info_.err = jpeg_std_error(&errors_);
        info_.client_data = this;
        errors_.error_exit = Leave;
        errors_.emit_message = [](j_common_ptr info, int level) {
            // Levels from 0 up are mere traces, below are warnings of damaged data. All but
            // surplus bytes end the decoding, in place of a picture with made-up parts.
            bool isHarmless = level >= 0 || info->err->msg_code == JWRN_EXTRANEOUS_DATA;
            if (!isHarmless) Leave(info);
        };
        progress_.progress_monitor = [](j_common_ptr info) {
            if (reinterpret_cast<j_decompress_ptr>(info)->input_scan_number <= MostScans) return;
            info->err->msg_code = JERR_BAD_PROGRESSION;
            Leave(info);
        };
    }
    // The library's structures point to one another and to the reader, so a copy would point into
    // the old one.
    JpegReader(const JpegReader&) = delete;
    // This also works when nothing was created, as `info_` starts zeroed.
    ~JpegReader() { jpeg_destroy_decompress(&info_); }

    bool ReadHeader(std::span<const uint8_t> bytes) {
        if (setjmp(failed_)) return false;
        jpeg_create_decompress(&info_);
        // Creating clears the structure except for `err` and `client_data`, so the progress
        // monitor has to be set after it.
        info_.progress = &progress_;
        jpeg_mem_src(&info_, bytes.data(), bytes.size());
        jpeg_read_header(&info_, TRUE);
        // Reading the header sets a default here, so this comes after it and before the start of
        // decompression. Four bytes a pixel match the layout of `Pixel`.
        info_.out_color_space = JCS_EXT_RGBA;
        return true;
    }

    bool ReadRows(Pixel* pixels) {
        // The jump needs a target in a function that is still running, so the one from
        // `ReadHeader` can't be used again.
        if (setjmp(failed_)) return false;
        jpeg_start_decompress(&info_);
        while (info_.output_scanline < info_.output_height) {
            JSAMPROW row = &pixels[size_t{info_.output_scanline} * info_.output_width].r;
            jpeg_read_scanlines(&info_, &row, 1);
        }
        jpeg_finish_decompress(&info_);
        return true;
    }

    int Width() const { return static_cast<int>(info_.image_width); }
    int Height() const { return static_cast<int>(info_.image_height); }
    std::string Message() const { return message_; }

private:
    [[noreturn]] static void Leave(j_common_ptr info) {
        auto* reader = static_cast<JpegReader*>(info->client_data);
        info->err->format_message(info, reader->message_);
        std::longjmp(reader->failed_, 1);
    }

    jpeg_decompress_struct info_{};
    jpeg_error_mgr errors_{};
    jpeg_progress_mgr progress_{};
    std::jmp_buf failed_{};
    char message_[JMSG_LENGTH_MAX] = {};
};

}

Bitmap DecodeJpeg(std::span<const uint8_t> bytes) {
    JpegReader reader;
    if (!reader.ReadHeader(bytes)) throw PictureError("JPEG: " + reader.Message());
    // Too large a picture throws here, before any row is decoded.
    Bitmap picture(reader.Width(), reader.Height());
    if (!reader.ReadRows(picture.Data())) throw PictureError("JPEG: " + reader.Message());
    return picture;
}

}
