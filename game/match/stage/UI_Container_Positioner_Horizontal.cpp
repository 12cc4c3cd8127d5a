/*
 * Places the marker each frame, except when both field bounds are equal, since the mapping would
 * divide by zero.
 */
#include "game/match/stage/UI_Container_Positioner_Horizontal.h"

namespace match {

void UI_Container_Positioner_Horizontal::OnFrame() {
    if (!rectTransform || field_range.x == field_range.y) return;
    rectTransform->anchoredPosition.x =
        MapValueToRange(locationVal, field_range.x, field_range.y, posX_range.x, posX_range.y);
}

}
