#pragma once

namespace engine {

/// Along one axis. A negative number means "no opinion".
struct SizeWish {
    float min = -1;
    float preferred = -1;
    /// The share of the room that is left over.
    float flexible = -1;
};

/// A component that says how large its object wants to be. Axis 0 is the width.
class IMeasured {
public:
    virtual ~IMeasured() = default;
    virtual SizeWish Wish(int axis) const = 0;
    /// Of several on one object the highest counts, between equals the larger number.
    virtual int WishPriority() const { return 0; }

    float PreferredWidth() const { return Wish(0).preferred; }
    float PreferredHeight() const { return Wish(1).preferred; }
};

}
