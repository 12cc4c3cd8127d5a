#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

/// Arranges its children in cells of one size.
class GridLayout : public LayoutGroup {
public:
    enum class Corner { UpperLeft, UpperRight, LowerLeft, LowerRight };
    enum class Axis { Horizontal, Vertical };
    enum class Constraint { Flexible, FixedColumns, FixedRows };

    Vec2 cellSize{100, 100};
    Vec2 spacing{0, 0};
    /// Where the first cell is, and whether the second stands beside or below it.
    Corner startCorner = Corner::UpperLeft;
    Axis startAxis = Axis::Horizontal;
    /// Flexible: as many as fit.
    Constraint constraint = Constraint::Flexible;
    int constraintCount = 2;

    SizeWish Wish(int axis) const override;

private:
    SizeWish WishOfItem(const Rect&, int) const override { return {}; }
    void Place(const Items& items, int axis) override;
    void AddSettings(Fingerprint& inputs) const override;
    /// How many cells fit along an axis, at least one.
    int Fitting(int axis) const;
    float LengthOf(int cells, int axis) const;
};

}
