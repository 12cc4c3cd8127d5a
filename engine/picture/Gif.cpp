/*
 * Decodes a GIF from memory into whole pictures with their times. The library pulls bytes through
 * `ReadSome`, while `GifReader` walks over the records: an extension sets the control block or the
 * loop count, and a frame is drawn onto the lasting canvas, copied into the result and then
 * disposed of as its control block says. Errors of the library become a `PictureError`.
 */
#include "engine/picture/Gif.h"

#include <gif_lib.h>

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

namespace {

constexpr GraphicsControlBlock noControl{DISPOSAL_UNSPECIFIED, false, 0, NO_TRANSPARENT_COLOR};

int ReadSome(GifFileType* file, GifByteType* target, int wanted) {
    // The library keeps a pointer to the reader's `rest_`, which shrinks with each call. At the
    // end fewer bytes than wanted are returned, which the library takes as a failure.
    auto& rest = *static_cast<std::span<const uint8_t>*>(file->UserData);
    size_t count = std::min(rest.size(), static_cast<size_t>(wanted));
    std::copy_n(rest.begin(), count, target);
    rest = rest.subspan(count);
    return static_cast<int>(count);
}

/// The very short times that careless tools write stand for "no time given" and last as long as other viewers show
/// them.
float Seconds(int hundredths) { return hundredths > 1 ? static_cast<float>(hundredths) / 100 : 0.1f; }

/// Reads record by record and draws each frame over what the one before left.
class GifReader {
public:
    explicit GifReader(std::span<const uint8_t> bytes) : rest_(bytes) {
        int error = 0;
        // Opening already reads the header through `rest_`. The reader must not move afterwards,
        // since the library holds the address of that member.
        file_.reset(DGifOpen(&rest_, ReadSome, &error));
        if (!file_) Fail(error);
        canvas_ = Bitmap(file_->SWidth, file_->SHeight);
        gif_.width = file_->SWidth;
        gif_.height = file_->SHeight;
        if (canvas_.Area() == 0) throw PictureError("GIF: the picture has no size");
    }

    Gif Read() {
        while (true) {
            GifRecordType type = UNDEFINED_RECORD_TYPE;
            Expect(DGifGetRecordType(file_.get(), &type));
            if (type == EXTENSION_RECORD_TYPE) ReadExtension();
            if (type == IMAGE_DESC_RECORD_TYPE) ReadFrame();
            if (type == TERMINATE_RECORD_TYPE) break;
        }
        if (gif_.frames.empty()) throw PictureError("GIF: there is no frame");
        // This empties the member, so a reader can be read only once.
        return std::move(gif_);
    }

private:
    [[noreturn]] static void Fail(int error) {
        const char* message = GifErrorString(error);
        throw PictureError(std::string("GIF: ") + (message ? message : "damaged"));
    }
    void Expect(int success) const {
        if (success != GIF_OK) Fail(file_->Error);
    }

    void ReadExtension() {
        int kind = 0;
        GifByteType* block = nullptr;
        Expect(DGifGetExtension(file_.get(), &kind, &block));
        bool holdsLoops = false;
        for (; block; Expect(DGifGetExtensionNext(file_.get(), &block))) {
            // The first byte of a block is its length, the content follows. A null block ends the
            // extension.
            std::string_view content(reinterpret_cast<char*>(block + 1), block[0]);
            if (kind == GRAPHICS_EXT_FUNC_CODE) DGifExtensionToGCB(content.size(), block + 1, &control_);
            // The loop count is in the block after the one with the name, low byte first: 1, 44, 1
            // gives 44 + 256 = 300. So `holdsLoops` is tested before it is set for the next round.
            if (holdsLoops && content.size() >= 3 && content[0] == 1) gif_.loopCount = block[2] + 256 * block[3];
            holdsLoops = kind == APPLICATION_EXT_FUNC_CODE && content == "NETSCAPE2.0";
        }
    }

    void ReadFrame() {
        Expect(DGifGetImageDesc(file_.get()));
        const GifImageDesc& area = file_->Image;
        // A frame's own colours go before those of the whole file.
        const ColorMapObject* colors = area.ColorMap ? area.ColorMap : file_->SColorMap;
        if (!colors || area.Width <= 0 || area.Height <= 0)
            throw PictureError("GIF: a frame has no colours or no size");
        // Each frame stores a full canvas, however small its area is, so the larger of the two
        // counts. With 1000 x 1000 pixels, 67 frames fit and the next one throws, before its lines
        // are decoded.
        pixels_ += std::max(canvas_.Area(), static_cast<size_t>(area.Width) * static_cast<size_t>(area.Height));
        if (pixels_ > Bitmap::mostPixels) throw PictureError("GIF: it is too long");

        Bitmap before = control_.DisposalMode == DISPOSE_PREVIOUS ? canvas_ : Bitmap();
        DrawLines(area, *colors);
        // The frame is stored before its disposal, which only prepares the canvas for the next
        // one.
        gif_.frames.push_back({canvas_, Seconds(control_.DelayTime)});
        if (control_.DisposalMode == DISPOSE_PREVIOUS) canvas_ = std::move(before);
        if (control_.DisposalMode == DISPOSE_BACKGROUND) Erase(area);
        // A control block holds for one frame only.
        control_ = noControl;
    }

    void DrawLines(const GifImageDesc& area, const ColorMapObject& colors) {
        struct Pass {
            int first, step;
        };
        // Interlaced lines come in four passes: with 8 lines the order is 0, then 4, then 2 and 6,
        // then 1, 3, 5 and 7.
        static constexpr Pass interlaced[] = {{0, 8}, {4, 8}, {2, 4}, {1, 2}}, plain[] = {{0, 1}};
        std::vector<GifPixelType> line(static_cast<size_t>(area.Width));
        for (Pass pass : area.Interlace ? std::span<const Pass>(interlaced) : plain)
            for (int y = pass.first; y < area.Height; y += pass.step) {
                // Lines below the canvas are read too, as the decoder hands them out strictly in
                // order.
                Expect(DGifGetLine(file_.get(), line.data(), area.Width));
                if (area.Top + y < canvas_.Height()) DrawLine(line, area.Left, area.Top + y, colors);
            }
    }

    void DrawLine(const std::vector<GifPixelType>& line, int left, int y, const ColorMapObject& colors) {
        // This is negative when the frame starts right of the canvas; then the loop draws nothing.
        int width = std::min(static_cast<int>(line.size()), canvas_.Width() - left);
        for (int x = 0; x < width; ++x) {
            int index = line[static_cast<size_t>(x)];
            // Skipped pixels keep what earlier frames left there. Without a transparent colour the
            // value is -1, which no index equals.
            if (index == control_.TransparentColor || index >= colors.ColorCount) continue;
            const GifColorType& color = colors.Colors[index];
            canvas_.At(left + x, y) = {color.Red, color.Green, color.Blue, 255};
        }
    }

    void Erase(const GifImageDesc& area) {
        for (int y = area.Top; y < std::min(area.Top + area.Height, canvas_.Height()); ++y)
            for (int x = area.Left; x < std::min(area.Left + area.Width, canvas_.Width()); ++x) canvas_.At(x, y) = {};
    }

    struct Close {
        void operator()(GifFileType* file) const { DGifCloseFile(file, nullptr); }
    };

    std::span<const uint8_t> rest_;
    std::unique_ptr<GifFileType, Close> file_;
    GraphicsControlBlock control_ = noControl;
    Bitmap canvas_;
    Gif gif_;
    /// Of all frames so far. What a frame has outside the picture takes no memory, but as much time.
    size_t pixels_ = 0;
};

}

Gif DecodeGif(std::span<const uint8_t> bytes) { return GifReader(bytes).Read(); }

}
