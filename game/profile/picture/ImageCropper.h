#pragma once

#include "engine/render/Texture.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/RawImage.h"
#include "game/Namespaces.h"

namespace profile {

/// A square window on a picture, which the player drags and zooms below it. What the window shows is cut out.
class ImageCropper : public Component, public IDrag, public IBeginDrag {
public:
    /// On the same object.
    Ref<RawImage> window;

    /// As much of its middle as a square holds.
    void Show(std::shared_ptr<Texture> picture);
    /// Lets go of the picture.
    void Cancel() { window->texture = nullptr; }
    void ZoomIn() { Zoom(1 / Step); }
    void ZoomOut() { Zoom(Step); }
    /// Stretched to this size; none without a picture.
    std::shared_ptr<Texture> Crop(int width, int height) const;

    void OnBeginDrag(const PointerEvent&) override {}
    void OnDrag(const PointerEvent& event) override;

private:
    static constexpr float Step = 1.25f, MostZoom = 4;

    void Zoom(float factor);
    /// Keeps the window on the picture.
    void Frame(Vec2 center, float side);
    Vec2 PictureSize() const;

    /// In the picture's pixels, from its lower left corner.
    Vec2 center_{0, 0};
    float side_ = 0;
};

}
