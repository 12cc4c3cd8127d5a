/*
 * Looks up a widget's rect and canvas; a missing Rect ends in ThrowMissing.
 */
#include "engine/ui/Widget.h"

#include "engine/ui/Canvas.h"

namespace engine {

Rect& Widget::GetRect() const {
    Rect* rect = Place().GetRect();
    if (!rect) detail::ThrowMissing("Rect");
    return *rect;
}

Ref<Canvas> Widget::GetCanvas() const { return Owner().GetInParents<Canvas>(); }

}
