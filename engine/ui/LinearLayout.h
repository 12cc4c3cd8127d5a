#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

/// What rows and columns have in common: children one after another.
class LinearLayout : public LayoutGroup {
public:
    float spacing = 0;
    /// The group sets the children's sizes by what they ask for; otherwise they keep their own.
    bool controlWidth = false, controlHeight = false;
    /// Room that is left over is shared out among the children, who fill it only when the group sets their sizes.
    bool expandWidth = false, expandHeight = false;

    SizeWish Wish(int axis) const override;

protected:
    /// Which axis the children follow one another on.
    explicit LinearLayout(int along) : along_(along) {}

private:
    bool Controls(int axis) const { return axis == 0 ? controlWidth : controlHeight; }
    SizeWish WishOfItem(const Rect& item, int axis) const override;
    void Place(const Items& items, int axis) override;
    void PlaceAlong(const Items& items, int axis) const;
    void PlaceAcross(const Items& items, int axis) const;
    /// In a cell that may be larger than an item that keeps its size.
    void PutInCell(Rect& item, int axis, float start, float length) const;
    void AddSettings(Fingerprint& inputs) const override;

    int along_;
};

}
