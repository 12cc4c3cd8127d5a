#pragma once

#include "engine/render/Texture.h"

namespace engine {

/// A picture that a camera paints. Nothing is drawn here, so it shows the camera's background.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, int depthBits = 24)
        : Texture(Bitmap()), depthBits(depthBits), width_(width), height_(height) {}

    const int depthBits;

    int Width() const override { return width_; }
    int Height() const override { return height_; }
    /// What it shows now; transparent when no camera paints it.
    Bitmap Read() const override;

private:
    int width_;
    int height_;
};

}
