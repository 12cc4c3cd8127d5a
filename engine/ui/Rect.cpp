/*
 * Computes a widget's size and place from its anchors, pivot and offsets. Sizes aren't stored:
 * Size() asks the parent's Size() where the anchors lie apart, so a change further up shows at the
 * next call. Only the size that was last told is kept, in the transform, for TellChange to compare
 * with.
 */
#include "engine/ui/Rect.h"

#include "engine/app/ErrorLog.h"

namespace engine {

namespace {

const Rect* ParentRect(const SceneObject& object) {
    const SceneObject* parent = object.ParentObject();
    return parent ? parent->transform.GetRect() : nullptr;
}

}

// A copied rectangle still holds its original's transform until Join, so only the one that is
// registered there may clear the entry.
Rect::~Rect() {
    if (transform_ && transform_->rect_ == this) transform_->rect_ = nullptr;
}

void Rect::Join(Transform& transform) {
    transform_ = &transform;
    transform.rect_ = this;
}

void Rect::TellChange() {
    Vec2 size = Size();
    if (size == transform_->toldSize_) return;
    // Stored before the components hear of it, so a nested call with the same size ends at once.
    transform_->toldSize_ = size;
    for (auto& component : Owner().GetAll<Component>())
        if (component && component->Enabled()) Guarded("rectangle", [&] { component->OnRectChanged(); });
}

Vec2 Rect::ParentSize() const {
    const Rect* parent = ParentRect(Owner());
    return parent ? parent->Size() : Vec2(0);
}

Vec2 Rect::AnchorPoint() const {
    const Rect* parent = ParentRect(Owner());
    if (!parent) return {0, 0};
    Vec2 fraction = anchorMin + (anchorMax - anchorMin) * pivot;
    // Counted from the parent's pivot: both anchors at 0 in a parent 200 wide with its pivot at
    // 0.5 give -100.
    return (fraction - parent->pivot) * parent->Size();
}

/// An axis that stays keeps its exact number.
void Rect::SetPlaceInParent(Vec2 place) {
    Vec2 anchor = AnchorPoint(), now = anchor + anchoredPosition;
    if (place.x != now.x) anchoredPosition.x = place.x - anchor.x;
    if (place.y != now.y) anchoredPosition.y = place.y - anchor.y;
}

Vec2 Rect::RoomBetweenAnchors() const {
    return anchorMin == anchorMax ? Vec2(0) : (anchorMax - anchorMin) * ParentSize();
}

Vec2 Rect::Size() const { return RoomBetweenAnchors() + sizeDelta; }

// In a parent 300 wide with anchors at 0 and 1, a width of 280 gives a sizeDelta of -20.
void Rect::SetSize(Vec2 size) { sizeDelta = size - RoomBetweenAnchors(); }

void Rect::SetOffsets(Vec2 min, Vec2 max) {
    sizeDelta = max - min;
    // Solves OffsetMin() for the position, which needs the new sizeDelta from the line before.
    anchoredPosition = min + sizeDelta * pivot;
}

void Rect::FillParent() {
    anchorMin = Vec2(0);
    anchorMax = Vec2(1);
    SetOffsets(Vec2(0), Vec2(0));
}

void Rect::MovePivot(Vec2 to) {
    Vec2 shift = (to - pivot) * Size();
    // Where the new pivot lies in the parent, with rotation and scale applied. It is worked out
    // before the pivot changes, because AnchorPoint() depends on the pivot when the anchors lie
    // apart.
    Vec3 place = Place().LocalPosition() + Place().LocalRotation() * (Place().LocalScale() * Vec3(shift, 0));
    pivot = to;
    Place().SetLocalPosition(place);
}

std::array<Vec3, 4> Rect::WorldCorners() const {
    Vec2 min = Min(), max = Max();
    const Transform& place = Place();
    return {place.ToWorld({min.x, min.y, 0}), place.ToWorld({min.x, max.y, 0}), place.ToWorld({max.x, max.y, 0}),
            place.ToWorld({max.x, min.y, 0})};
}

bool Rect::Contains(Vec3 worldPoint) const {
    Vec3 point = Place().ToLocal(worldPoint);
    Vec2 min = Min(), max = Max();
    if (point.x < min.x || point.x > max.x || point.y < min.y || point.y > max.y) return false;
    // Seen from one that has shrunk to nothing, every place is its pivot.
    Vec3 scale = Place().Scale();
    return scale.x != 0 && scale.y != 0;
}

}
