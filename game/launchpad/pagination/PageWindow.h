#pragma once

#include <optional>

#include "game/Namespaces.h"

namespace launchpad {

enum class DotState { First, Second, Normal, Selected, SecondToLast, Last };

/// Which pages a row of dots shows. With more pages than dots it keeps the first and the last one and leaves out what
/// lies between them and its window; a row of fewer than five dots is only the window.
struct PageWindow {
    enum class Part { Start, Middle, End };

    int pages = 0, dots = 0;
    Part part = Part::Start;
    /// The selected page and the dot that shows it; -1 before the first selection.
    int page = -1, dot = -1;

    /// Needs at least one dot.
    void Select(int newPage);
    /// None for an ellipsis.
    std::optional<int> PageOf(int someDot) const;
    DotState StateOf(int someDot, bool mirrored) const;

private:
    bool IsElided() const { return pages > dots && dots >= 5; }
    bool IsCutLeft() const { return IsElided() && part != Part::Start; }
    bool IsCutRight() const { return IsElided() && part != Part::End; }
    Part PartFor(int newPage) const;
};

}
