#include "game/match/stage/UI_Container_Positioner_Horizontal.h"

namespace match {

void UI_Container_Positioner_Horizontal::OnFrame() {
    auto rect = Get<Rect>();
    if (!rect || field_range.x == field_range.y) return;
    rect->anchoredPosition.x = MapValueToRange(locationVal, field_range.x, field_range.y, posX_range.x, posX_range.y);
}

}
