#pragma once

#include <vector>

#include "engine/ui/Align.h"
#include "engine/ui/Fingerprint.h"
#include "engine/ui/IMeasured.h"
#include "engine/ui/LayoutController.h"

namespace engine {

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    bool operator==(const Padding&) const = default;
};

/// Base of the groups that arrange their active children, in sibling order.
class LayoutGroup : public LayoutController, public IMeasured {
public:
    Padding padding;
    Align childAlignment = Align::UpperLeft;
    /// The last child takes the first place.
    bool reverse = false;

protected:
    using Items = std::vector<Rect*>;

    /// In the order of their places.
    Items GetItems() const;
    float PaddingBefore(int axis) const { return axis == 0 ? padding.left : padding.top; }
    float PaddingAlong(int axis) const {
        return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom;
    }
    /// Where content of that length begins in the group, by the alignment; counted from the left or the top.
    float StartOf(float content, int axis) const;
    /// `start` counts from the group's left or top edge.
    static void Put(Rect& item, int axis, float start, float length);

private:
    /// What counts for the place and size of one item.
    virtual SizeWish WishOfItem(const Rect& item, int axis) const = 0;
    virtual void Place(const Items& items, int axis) = 0;
    virtual void AddSettings(Fingerprint& inputs) const = 0;

    bool Arrange(int axis) final;
    void Forget() override { arranged_[0] = arranged_[1] = Fingerprint(); }
    int Rank() const override { return 1; }
    /// Everything on which the places of the items depend.
    Fingerprint Inputs(const Items& items, int axis) const;

    Fingerprint arranged_[2];
};

}
