/*
 * Finds the children a group arranges and places them only when something that counts has changed.
 * `Arrange` compares a fingerprint of the inputs with the last one for that axis and otherwise
 * leaves the work to the derived class's `Place`, which can use `StartOf` and `Put`.
 */
#include "engine/ui/LayoutGroup.h"

#include <algorithm>

#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"

namespace engine {

LayoutGroup::Items LayoutGroup::GetItems() const {
    Items items;
    items.reserve(static_cast<size_t>(Owner().ChildCount()));
    Owner().EachChild([&](SceneObject& child) {
        Rect* rect = child.transform.GetRect();
        if (!rect || !child.ActiveSelf()) return;
        auto element = child.Get<LayoutElement>();
        if (!element || !element->Enabled() || !element->ignoreLayout) items.push_back(rect);
    });
    // Reversed here, the order reaches both `Place` and the fingerprint, which needs no entry for
    // the flag.
    if (reverse) std::reverse(items.begin(), items.end());
    return items;
}

float LayoutGroup::StartOf(float content, int axis) const {
    // A group of 300 with paddings of 10 centres content of 80 at 10 + 200 * 0.5 = 110.
    float room = GetRect().Size()[axis] - PaddingAlong(axis) - content;
    return PaddingBefore(axis) + room * Fractions(childAlignment)[axis];
}

void LayoutGroup::Put(Rect& item, int axis, float start, float length) {
    // Anchors to the left edge (0) or the top edge (1), from where `start` counts.
    item.anchorMin[axis] = item.anchorMax[axis] = static_cast<float>(axis);
    item.sizeDelta[axis] = length;
    // Heights count downwards: start 10, length 40 and a pivot at 0.5 give -30.
    item.anchoredPosition[axis] = axis == 0 ? start + length * item.pivot.x : -start - length * (1 - item.pivot.y);
}

bool LayoutGroup::Arrange(int axis) {
    Items items = GetItems();
    if (Inputs(items, axis) == arranged_[axis]) return false;
    Place(items, axis);
    // Taken again because `Place` may have changed the item sizes it contains; the earlier one
    // would make the next call arrange once more.
    arranged_[axis] = Inputs(items, axis);
    return true;
}

Fingerprint LayoutGroup::Inputs(const Items& items, int axis) const {
    Fingerprint inputs;
    Vec2 size = GetRect().Size();
    for (float number : {size.x, size.y, padding.left, padding.right, padding.top, padding.bottom}) inputs.Add(number);
    inputs.Add(static_cast<uint64_t>(childAlignment));
    AddSettings(inputs);
    for (Rect* item : items) {
        inputs.Add(Ref<Rect>(item).Id());
        inputs.Add(item->Size()[axis]);
        SizeWish wish = WishOfItem(*item, axis);
        for (float number : {wish.min, wish.preferred, wish.flexible}) inputs.Add(number);
    }
    return inputs;
}

}
