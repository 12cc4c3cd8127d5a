#include "engine/render/RenderTexture.h"

#include "engine/render/Camera.h"

namespace engine {

namespace {

Pixel ToPixel(Color color) {
    auto channel = [](float value) { return static_cast<uint8_t>(RoundToInt(Clamp01(value) * 255)); };
    return {channel(color.r), channel(color.g), channel(color.b), channel(color.a)};
}

}

Bitmap RenderTexture::Read() const {
    Pixel fill;
    for (const auto& camera : Camera::All())
        if (camera->target.get() == this) fill = ToPixel(camera->background);
    return {width_, height_, fill};
}

}
