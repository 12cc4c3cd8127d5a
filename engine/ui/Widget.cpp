#include "engine/ui/Widget.h"

#include "engine/scene/CachedCast.h"
#include "engine/ui/Canvas.h"

namespace engine {

Rect& Widget::GetRect() const {
    Rect* rect = Place().GetRect();
    if (!rect) detail::ThrowMissing("Rect");
    return *rect;
}

Ref<Canvas> Widget::GetCanvas() const {
    for (const SceneObject* object = &Owner(); object; object = object->ParentObject())
        if (Canvas* canvas = FirstOf<Canvas>(*object)) return canvas;
    return {};
}

}
