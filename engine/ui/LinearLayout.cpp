/*
 * Arranges children in a row or column. Along the axis they follow one another, and their wishes
 * add up; across it each is placed by itself, and the largest wish counts. `WishOfItem` supplies
 * the numbers both for what the group asks of its own parent and for how it divides its room.
 */
#include "engine/ui/LinearLayout.h"

#include <algorithm>

#include "engine/ui/Layout.h"

namespace engine {

SizeWish LinearLayout::WishOfItem(const Rect& item, int axis) const {
    SizeWish wish;
    if (Controls(axis))
        wish = WishOf(item.Owner(), axis);
    else
        wish = {item.Size()[axis], item.Size()[axis], 0};
    if (axis == 0 ? expandWidth : expandHeight) wish.flexible = std::max(wish.flexible, 1.0f);
    return wish;
}

SizeWish LinearLayout::Wish(int axis) const {
    Items items = GetItems();
    SizeWish total{0, 0, 0};
    for (Rect* item : items) {
        SizeWish wish = WishOfItem(*item, axis);
        auto join = [&](float sum, float next) { return axis == along_ ? sum + next : std::max(sum, next); };
        total = {join(total.min, wish.min), join(total.preferred, wish.preferred), join(total.flexible, wish.flexible)};
    }
    float fixed = PaddingAlong(axis);
    // The check for empty matters: `size() - 1` is unsigned and would wrap around. Three items of
    // 50 with spacing 10 and paddings of 5 ask for 150 + 20 + 10 = 180.
    if (axis == along_ && !items.empty()) fixed += spacing * static_cast<float>(items.size() - 1);
    return {total.min + fixed, total.preferred + fixed, total.flexible};
}

void LinearLayout::Place(const Items& items, int axis) {
    if (axis == along_)
        PlaceAlong(items, axis);
    else
        PlaceAcross(items, axis);
}

/// Between the smallest and the preferred sizes all grow alike; what is left over goes to the flexible ones.
void LinearLayout::PlaceAlong(const Items& items, int axis) const {
    SizeWish total = Wish(axis);
    // Padding stays in, because the totals from `Wish` contain it too.
    float room = GetRect().Size()[axis];
    // With totals of 100 and 200 and a room of 150 this is 0.5, so an item from 20 to 60 gets 40.
    float growth = InverseLerp(total.min, total.preferred, room);
    float surplus = std::max(0.0f, room - total.preferred);
    // A surplus of 100 over items with flexible 1 and 3 gives 25 and 75.
    float share = total.flexible > 0 ? surplus / total.flexible : 0;
    // Items that share a surplus fill the group, so alignment matters only without one. In a group
    // too small for the preferred sizes, this comes out as the padding.
    float start = share > 0 ? PaddingBefore(axis) : StartOf(std::min(room, total.preferred) - PaddingAlong(axis), axis);
    for (Rect* item : items) {
        SizeWish wish = WishOfItem(*item, axis);
        float length = Lerp(wish.min, wish.preferred, growth) + wish.flexible * share;
        PutInCell(*item, axis, start, length);
        start += length + spacing;
    }
}

void LinearLayout::PlaceAcross(const Items& items, int axis) const {
    float room = GetRect().Size()[axis] - PaddingAlong(axis);
    for (Rect* item : items) {
        SizeWish wish = WishOfItem(*item, axis);
        // In a room of 100, a preferred 60 stays 60 and 150 becomes 100; a flexible item takes all
        // 100, and a least size of 120 sticks out.
        float length = std::max(wish.min, wish.flexible > 0 ? room : std::min(room, wish.preferred));
        PutInCell(*item, axis, StartOf(length, axis), length);
    }
}

void LinearLayout::PutInCell(Rect& item, int axis, float start, float length) const {
    if (Controls(axis)) return Put(item, axis, start, length);
    float own = item.Size()[axis];
    // An item of 40 in a cell of 100 starts 30 into it when centred.
    Put(item, axis, start + (length - own) * Fractions(childAlignment)[axis], own);
}

// A new setting that affects places must be added here, or `Arrange` won't notice its change.
void LinearLayout::AddSettings(Fingerprint& inputs) const {
    inputs.Add(spacing);
    for (bool flag : {controlWidth, controlHeight, expandWidth, expandHeight}) inputs.Add(static_cast<uint64_t>(flag));
}

}
