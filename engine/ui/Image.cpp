/*
 * Takes an image's size from its sprite.
 */
#include "engine/ui/Image.h"

#include "engine/render/Sprite.h"

namespace engine {

void Image::SetNativeSize() {
    if (!sprite) return;
    // With both anchors at one point, sizeDelta is the whole size, whatever the parent's size.
    GetRect().anchorMax = GetRect().anchorMin;
    GetRect().sizeDelta = sprite->size;
}

/// Sliced and tiled images fit every size.
SizeWish Image::Wish(int axis) const {
    bool fixed = sprite && (type == Type::Simple || type == Type::Filled);
    return {0, fixed ? sprite->size[axis] : 0, -1};
}

}
