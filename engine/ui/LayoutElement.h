#pragma once

#include "engine/ui/IMeasured.h"
#include "engine/ui/Widget.h"

namespace engine {

/// Tells the layout above how large this object shall be, whatever its image or text would ask for. Numbers below 0
/// are left to them.
class LayoutElement : public Widget, public IMeasured {
public:
    float minWidth = -1, minHeight = -1;
    float preferredWidth = -1, preferredHeight = -1;
    float flexibleWidth = -1, flexibleHeight = -1;
    /// The group above leaves this object where it is.
    bool ignoreLayout = false;
    int priority = 1;

    SizeWish Wish(int axis) const override {
        return axis == 0 ? SizeWish{minWidth, preferredWidth, flexibleWidth}
                         : SizeWish{minHeight, preferredHeight, flexibleHeight};
    }
    int WishPriority() const override { return priority; }
};

}
