#pragma once

#include "engine/ui/GridLayout.h"
#include "engine/ui/Layout.h"
#include "game/Namespaces.h"

namespace ui {

/// A grid that can give its last child the first cell.
class ReversibleGridLayoutGroup : public GridLayout {
public:
    bool ReverseArrangement() const { return reverse; }
    void SetReverseArrangement(bool value) {
        if (std::exchange(reverse, value) != value) MarkForRebuild(this);
    }
};

}
