/*
 * Answers reads of the texture: from the painter if set, else a fill by the last matching camera.
 */
#include "engine/render/RenderTexture.h"

#include "engine/render/Camera.h"

namespace engine {

Bitmap RenderTexture::Read() const {
    if (Paint) return (*Paint)(*this);
    Pixel fill;
    for (const auto& camera : Camera::All())
        if (camera->target.get() == this) fill = ToPixel(camera->background);
    return {width_, height_, fill};
}

}
