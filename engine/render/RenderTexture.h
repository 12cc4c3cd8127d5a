#pragma once

#include <functional>

#include "engine/app/Global.h"
#include "engine/render/Texture.h"

namespace engine {

/// A picture that a camera paints.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, int depthBits = 24)
        : Texture(Bitmap()), depthBits(depthBits), width_(width), height_(height) {}

    const int depthBits;

    int Width() const override { return width_; }
    int Height() const override { return height_; }
    /// What it shows now; transparent when no camera paints it.
    Bitmap Read() const override;

    /// Answers `Read` in apps that have a painter. In others a texture shows only its camera's background.
    static inline Global<std::function<Bitmap(const RenderTexture&)>> Paint;

private:
    int width_;
    int height_;
};

}
