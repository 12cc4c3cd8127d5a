/*
 * Reduces widgets and the masks above them to upright boxes on the screen.
 */
#include "engine/paint/Span.h"

#include "engine/ui/Mask.h"

namespace engine {

Span SpanOf(const Rect& rect) {
    Span span;
    for (Vec3 corner : rect.WorldCorners()) span.Add(Vec2(corner));
    return span;
}

Span OpeningOf(const SceneObject& object) {
    // Starts practically endless, and each enabled mask above cuts it. The object's own mask
    // doesn't count. Masks that don't meet leave an area of 0.
    Span open{Vec2(-1e9f), Vec2(1e9f)};
    for (const SceneObject* above = object.ParentObject(); above; above = above->ParentObject())
        if (auto mask = above->Get<Mask>(); mask && mask->Enabled()) open = open.Cut(SpanOf(mask->GetRect()));
    return open;
}

}
