/*
 * Sizes the rectangle to the shown part of its texture, one unit per texel.
 */
#include "engine/ui/RawImage.h"

#include "engine/render/Texture.h"

namespace engine {

void RawImage::SetNativeSize() {
    if (!texture) return;
    // Anchors that lie apart would add the parent's room to sizeDelta.
    GetRect().anchorMax = GetRect().anchorMin;
    GetRect().sizeDelta = Vec2(texture->Width(), texture->Height()) * uv.Size();
}

}
