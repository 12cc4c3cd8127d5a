/*
 * Resizes the owner's rectangle along one axis to its minimum or preferred wish, and returns true
 * only when the size changed by at least 0.001.
 */
#include "engine/ui/ContentSizeFitter.h"

#include <cmath>

#include "engine/ui/Layout.h"

namespace engine {

bool ContentSizeFitter::Arrange(int axis) {
    Fit fit = axis == 0 ? horizontal : vertical;
    if (fit == Fit::Unconstrained) return false;
    SizeWish wish = WishOf(Owner(), axis);
    Vec2 size = GetRect().Size();
    float wanted = fit == Fit::Min ? wish.min : wish.preferred;
    if (std::abs(size[axis] - wanted) < 0.001f) return false;
    size[axis] = wanted;
    GetRect().SetSize(size);
    return true;
}

}
