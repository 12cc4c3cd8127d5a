/*
 * Sets the opacity of an image; a null one is skipped.
 */
#pragma once

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace ui {

class ImageExtensions {
public:
    /// The colour stays.
    static void SetAlpha(const Ref<Image>& image, float alpha) {
        if (image) image->color.a = alpha;
    }
};

}
