/*
 * Keeps a square on the picture, as a centre and a side in pixels, and shows it through the
 * window's uv rectangle. Show, Zoom and OnDrag each propose a new square, and Frame brings it
 * within bounds and stores it. Crop copies out the pixels of that stored square.
 */
#include "game/profile/picture/ImageCropper.h"

namespace profile {

Vec2 ImageCropper::PictureSize() const { return Vec2(window->texture->Width(), window->texture->Height()); }

void ImageCropper::Show(std::shared_ptr<Texture> picture) {
    window->texture = std::move(picture);
    // Frame cuts the huge side down to the picture's shorter one.
    Frame(PictureSize() / 2.0f, std::numeric_limits<float>::max());
}

void ImageCropper::Zoom(float factor) {
    if (window->texture) Frame(center_, side_ * factor);
}

void ImageCropper::OnDrag(const PointerEvent& event) {
    if (!window->texture) return;
    auto corners = window->GetRect().WorldCorners();
    // Turns screen distance into picture pixels. With a side of 300 shown 600 wide, a drag of 60
    // to the right moves the centre 30 to the left, so the picture follows the finger.
    Frame(center_ - event.delta * side_ / (corners[2].x - corners[0].x), side_);
}

void ImageCropper::Frame(Vec2 center, float side) {
    Vec2 size = PictureSize();
    float largest = std::min(size.x, size.y);
    // For 800 by 600 the side stays between 150 and 600. The floor of 1 serves tiny pictures. The
    // side must be settled before the centre, whose limits depend on it.
    side_ = std::clamp(side, std::max(1.0f, largest / MostZoom), largest);
    center_ = glm::clamp(center, Vec2(side_ / 2), size - side_ / 2);
    Vec2 corner = (center_ - side_ / 2) / size;
    // In fractions of the picture: a side of 600 in the middle of 800 by 600 gives 0.125, 0, 0.75
    // and 1.
    window->uv = {corner.x, corner.y, side_ / size.x, side_ / size.y};
}

std::shared_ptr<Texture> ImageCropper::Crop(int width, int height) const {
    if (!window->texture) return nullptr;
    const Bitmap& picture = window->texture->pixels;
    int side = static_cast<int>(side_);
    int left = std::clamp(static_cast<int>(center_.x - side_ / 2), 0, picture.Width() - side);
    // The centre counts from the lower edge but the rows from the top. In a picture 600 high, a
    // square of 200 that starts 50 above the lower edge has its top row at 350.
    int top = picture.Height() - side - std::clamp(static_cast<int>(center_.y - side_ / 2), 0, picture.Height() - side);
    Bitmap square(side, side);
    for (int y = 0; y < side; ++y) std::copy_n(&picture.At(left, top + y), side, &square.At(0, y));
    return std::make_shared<Texture>(square.Scaled(width, height));
}

}
