#pragma once

#include <memory>

#include "engine/ui/Fraction.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/IMeasured.h"

namespace engine {

class Sprite;

/// Shows a sprite, or a plain coloured rectangle without one.
class Image : public Graphic, public IMeasured {
public:
    enum class Type { Simple, Sliced, Tiled, Filled };
    enum class FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 };

    std::shared_ptr<Sprite> sprite;
    Type type = Type::Simple;
    FillMethod fillMethod = FillMethod::Radial360;
    /// How much of a filled image is seen.
    Fraction fillAmount = 1;
    bool preserveAspect = false;
    /// Makes the borders of sliced images finer.
    float pixelsPerUnitMultiplier = 1;

    /// One unit for each pixel of the sprite.
    void SetNativeSize();

    SizeWish Wish(int axis) const override;
};

}
