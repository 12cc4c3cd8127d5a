#pragma once

#include "engine/ui/Align.h"
#include "engine/ui/Rect.h"

namespace engine {

/// Puts a widget of this size into a corner, to a side or in the middle of its parent, so far in from there. From the
/// middle, "in" is to the right and up.
inline void Dock(Rect& rect, Align where, Vec2 size, Vec2 inset = {0, 0}) {
    Vec2 part = Fractions(where);
    part.y = 1 - part.y;
    rect.anchorMin = rect.anchorMax = rect.pivot = part;
    rect.sizeDelta = size;
    rect.anchoredPosition = inset * (Vec2(1) - part * 2.0f);
    if (part.x == 0.5f) rect.anchoredPosition.x = inset.x;
    if (part.y == 0.5f) rect.anchoredPosition.y = inset.y;
}

}
