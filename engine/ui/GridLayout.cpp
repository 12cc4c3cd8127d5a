/*
 * Lays out equal cells one axis at a time. Wish reports the room for a number of columns or rows,
 * and Place turns each child's index into a cell and a position. Both get the missing count by
 * dividing the children by the known one.
 */
#include "engine/ui/GridLayout.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Rounds up, so a last line that is partly filled counts: 7 by 3 gives 9 / 3 = 3.
int DivideUp(int count, int by) { return (count + by - 1) / by; }

}

// There is one gap fewer than cells: three of 100 with spacing 10 take 3 * 110 - 10 = 320.
float GridLayout::LengthOf(int cells, int axis) const {
    return cells == 0 ? 0 : static_cast<float>(cells) * (cellSize[axis] + spacing[axis]) - spacing[axis];
}

int GridLayout::Fitting(int axis) const {
    float step = cellSize[axis] + spacing[axis];
    if (step <= 0) return std::numeric_limits<int>::max();
    // The last cell needs no gap, so one spacing is added to the room: (320 + 10) / 110 fits 3.
    // The small extra keeps rounding from losing a cell that just fits.
    float room = GetRect().Size()[axis] - PaddingAlong(axis) + spacing[axis] + 0.001f;
    return std::max(1, static_cast<int>(std::floor(room / step)));
}

SizeWish GridLayout::Wish(int axis) const {
    int count = static_cast<int>(GetItems().size());
    int fixed = std::max(1, constraintCount);
    int least, wanted;
    if (constraint == Constraint::Flexible) {
        // As near to a square as possible; the height then follows from the width.
        least = axis == 0 ? 1 : DivideUp(count, Fitting(0));
        wanted = axis == 0 ? static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count)))) : least;
    } else {
        bool isFixed = (constraint == Constraint::FixedColumns) == (axis == 0);
        least = wanted = isFixed ? fixed : DivideUp(count, fixed);
    }
    return {PaddingAlong(axis) + LengthOf(least, axis), PaddingAlong(axis) + LengthOf(wanted, axis), -1};
}

void GridLayout::Place(const Items& items, int axis) {
    int count = static_cast<int>(items.size());
    if (count == 0) return;
    int fixed = std::max(1, constraintCount);
    int columns = constraint == Constraint::FixedColumns ? fixed
                  : constraint == Constraint::FixedRows  ? DivideUp(count, fixed)
                                                         : Fitting(0);
    int rows = constraint == Constraint::FixedRows      ? fixed
               : constraint == Constraint::FixedColumns ? DivideUp(count, fixed)
                                                        : Fitting(1);
    bool byRows = startAxis == Axis::Horizontal;
    int perLine = byRows ? columns : rows;
    int lines = DivideUp(count, perLine);
    // Counts the occupied cells only, so two children in a row of five columns are aligned as two.
    int used[2] = {byRows ? std::min(columns, count) : lines, byRows ? lines : std::min(rows, count)};

    int corner = static_cast<int>(startCorner);
    // By the order of the enum, odd corners are on the right and the last two are below.
    bool mirrored = axis == 0 ? corner % 2 == 1 : corner / 2 == 1;
    float start = StartOf(LengthOf(used[axis], axis), axis);
    for (int i = 0; i < count; ++i) {
        int cell = (axis == 0) == byRows ? i % perLine : i / perLine;
        if (mirrored) cell = used[axis] - 1 - cell;
        Put(*items[static_cast<size_t>(i)], axis, start + static_cast<float>(cell) * (cellSize[axis] + spacing[axis]),
            cellSize[axis]);
    }
}

// A new setting of this class must be added here too, or its change leaves the fingerprint equal.
void GridLayout::AddSettings(Fingerprint& inputs) const {
    for (float number : {cellSize.x, cellSize.y, spacing.x, spacing.y}) inputs.Add(number);
    for (int number :
         {static_cast<int>(startCorner), static_cast<int>(startAxis), static_cast<int>(constraint), constraintCount})
        inputs.Add(static_cast<uint64_t>(number));
}

}
