/*
 * Downloads a picture, picks a decoder by the address and puts the result on an image as a new
 * sprite.
 */
#include "game/match/hud/ProfilePicture.h"

#include "engine/picture/Picture.h"
#include "engine/render/Sprite.h"
#include "game/common/images/Gliffo.h"
#include "game/common/images/Pixvane.h"

namespace match {

void ProfilePicture::Load(Ref<Image> image, const std::string& url) {
    if (!image || url.empty()) return;
    // Only the very end of the address counts, and in lower case; everything else is decoded as a
    // still picture.
    auto show = url.ends_with(".gif") ? &SetGifData : &SetPngData;
    auto onData = [image, show](const Bytes& file) {
        // Checked again because the image may be gone by the time the download ends.
        if (!image || file.empty()) return;
        try {
            show(image, file);
        } catch (const PictureError& error) {
            CustomLogger::LogWarning(Fill("A profile picture can't be read: {0}", error.what()));
        }
    };
    Pixvane::Get().load(url).withOnDownloadData(onData).setCached(true).start();
}

void ProfilePicture::SetPngData(Ref<Image> image, ByteView picture) {
    image->sprite = std::make_shared<Sprite>(std::make_shared<Texture>(DecodePicture(picture)));
}

void ProfilePicture::SetGifData(Ref<Image> image, ByteView gif) {
    Gliffo decoded = Gliffo::Decode(gif);
    // A file without frames leaves the sprite as it was.
    if (!decoded.frames.empty()) image->sprite = std::make_shared<Sprite>(decoded.frames.front().texture);
}

}
