/*
 * Works out which page each dot of a row stands for and how that dot looks. Select moves the
 * window and stores page, dot and part; PageOf and StateOf only read them, so they are valid after
 * a selection.
 */
#include "game/launchpad/pagination/PageWindow.h"

namespace launchpad {

// An end of the row is kept for as long as it shows the page.
PageWindow::Part PageWindow::PartFor(int newPage) const {
    // With 20 pages and 7 dots, Start shows pages 0 to 4 and lasts up to page 4, while End lasts
    // down to page 15. Coming from elsewhere, Start needs page 0 or 1 and End page 18 or 19, so
    // the row doesn't flip back at once.
    if (part == Part::Start && newPage <= dots - 3) return Part::Start;
    if (part == Part::End && newPage >= pages - dots + 2) return Part::End;
    if (newPage <= 1) return Part::Start;
    return newPage >= pages - 2 ? Part::End : Part::Middle;
}

void PageWindow::Select(int newPage) {
    // The dot the new page would have if the window stood still. It needs the old page and dot, so
    // it comes before page is overwritten.
    int moved = newPage + dot - page;
    page = newPage;
    if (!IsElided()) {
        int firstPage = std::clamp(page - std::clamp(moved, 0, dots - 1), 0, std::max(pages - dots, 0));
        dot = page - firstPage;
        return;
    }
    part = PartFor(page);
    // The middle window excludes two dots at either end. With 20 pages and 7 dots, a step from
    // page 4 on dot 4 to page 5 gives moved 5, clamped to 4, so dots 2 to 4 show pages 3 to 5.
    dot = part == Part::Start ? page : part == Part::End ? page + dots - pages : std::clamp(moved, 2, dots - 3);
}

std::optional<int> PageWindow::PageOf(int someDot) const {
    if (IsCutLeft() && someDot < 2) return someDot == 0 ? std::optional(0) : std::nullopt;
    if (IsCutRight() && someDot >= dots - 2) return someDot == dots - 1 ? std::optional(pages - 1) : std::nullopt;
    return page - dot + someDot;
}

DotState PageWindow::StateOf(int someDot, bool mirrored) const {
    using enum DotState;
    if (someDot == dot) return Selected;
    bool isLeft = IsCutLeft() && someDot < 2, isRight = IsCutRight() && someDot >= dots - 2;
    if (!isLeft && !isRight) return Normal;
    bool isEnd = someDot == 0 || someDot == dots - 1;
    if (isLeft != mirrored) return isEnd ? First : Second;
    return isEnd ? Last : SecondToLast;
}

}
