/*
 * Moves a content within its parent's rectangle by changing its anchoredPosition, and stops it at
 * the ends. OnBeginDrag prepares the state without which OnDrag and OnEndDrag do nothing.
 * OnLateFrame measures the speed during a drag, lets the content glide on afterwards, and raises
 * onChanged when the sight differs from the last one. The speed is the way from lastPlace_, so a
 * move that shouldn't count as speed has to shift lastPlace_ as well.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/app/Clock.h"

namespace engine {

// A result other than null also means that content is set, so ContentSize and ContentMin may be
// called after checking it.
const Rect* ScrollView::View() const {
    SceneObject* parent = content ? content->Owner().ParentObject() : nullptr;
    return parent ? parent->transform.GetRect() : nullptr;
}

Vec2 ScrollView::ContentSize() const { return content->Size() * Vec2(content->Place().LocalScale()); }

Vec2 ScrollView::ContentMin() const {
    const Transform& place = content->Place();
    return Vec2(place.LocalPosition()) + content->Min() * Vec2(place.LocalScale());
}

Vec2 ScrollView::NormalizedPosition() const {
    const Rect* view = View();
    if (!view) return {0, 0};
    Vec2 hidden = ContentSize() - view->Size();
    Vec2 before = view->Min() - ContentMin();
    // With a content of 500, a view of 200 and 150 hidden before it, this is 150 / 300 = 0.5.
    auto part = [&](int axis) { return hidden[axis] > 0.01f ? Clamp01(before[axis] / hidden[axis]) : 0.0f; };
    return {part(0), part(1)};
}

void ScrollView::SetVerticalPosition(float position) {
    // SetOffset counts from the top: with 300 hidden, position 0.75 becomes offset 75.
    if (View()) SetOffset(1, Clamp01(1 - position) * (ContentSize().y - ViewSize().y));
}

float ScrollView::Offset(int axis) const {
    const Rect* view = View();
    if (!view) return 0;
    float left = view->Min()[axis] - ContentMin()[axis];
    // On the vertical axis `left` is what is hidden below, so the rest of the hidden part lies
    // above.
    return axis == 0 ? left : ContentSize().y - view->Height() - left;
}

void ScrollView::SetOffset(int axis, float offset) {
    if (!View()) return;
    float hidden = std::max(0.0f, ContentSize()[axis] - ViewSize()[axis]);
    float change = std::clamp(offset, 0.0f, hidden) - Offset(axis);
    // A larger offset moves the content to the left, but upwards on the other axis.
    if (axis == 0) change = -change;
    content->anchoredPosition[axis] += change;
    lastPlace_[axis] += change;
}

Vec2 ScrollView::ViewSize() const {
    const Rect* view = View();
    return view ? view->Size() : Vec2(0);
}

void ScrollView::MoveContent(Vec2 by) {
    const Rect* view = View();
    if (!view) return;
    Vec2 hidden = ContentSize() - view->Size();
    Vec2 before = view->Min() - ContentMin();
    for (int axis : {0, 1}) {
        bool enabled = axis == 0 ? horizontal : vertical;
        if (!enabled || hidden[axis] <= 0) continue;
        // With 50 hidden before the view, a move by 80 stops at 0 and shifts the content by only
        // 50.
        float after = std::clamp(before[axis] - by[axis], 0.0f, hidden[axis]);
        content->anchoredPosition[axis] += before[axis] - after;
    }
}

Vec2 ScrollView::PointInView(Vec2 screenPoint) const {
    const Transform& place = View()->Place();
    return Vec2(place.ToLocal(Vec3(screenPoint, place.Position().z)));
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!ActiveAndEnabled() || !View()) return;
    StopMovement();
    dragging_ = true;
    dragBegan_ = Time().Frame();
    dragPoint_ = PointInView(event.position);
    lastPlace_ = content->anchoredPosition;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!dragging_ || !View()) return;
    Vec2 point = PointInView(event.position);
    // The point is replaced even when an end holds the content, so turning back moves it at once.
    MoveContent(point - std::exchange(dragPoint_, point));
}

void ScrollView::OnEndDrag(const PointerEvent&) {
    if (!std::exchange(dragging_, false)) return;
    if (dragBegan_ == Time().Frame()) MeasureVelocity(); // a flick between two frames
}

void ScrollView::MeasureVelocity() {
    float seconds = Time().UnscaledFrameTime();
    if (!inertia || seconds <= 0) return;
    Vec2 place = content->anchoredPosition;
    velocity_ = (place - std::exchange(lastPlace_, place)) / seconds;
}

void ScrollView::OnDisabled() {
    dragging_ = false;
    StopMovement();
}

void ScrollView::OnLateFrame() {
    if (!View()) return;
    if (dragging_) {
        MeasureVelocity();
    } else if (velocity_ != Vec2(0)) {
        float seconds = Time().UnscaledFrameTime();
        // The power makes the slowing independent of the frame rate: at 0.135 half a second leaves
        // about 0.37 of the speed.
        velocity_ *= std::pow(decelerationRate, seconds);
        if (glm::length(velocity_) < 1) StopMovement();
        MoveContent(velocity_ * seconds);
    }
    Sight sight = Look();
    // The new sight is stored before the listeners run.
    if (sight != std::exchange(shown_, sight)) onChanged(sight.position);
}

ScrollView::Sight ScrollView::Look() const {
    const Rect* view = View();
    if (!view) return {};
    return {NormalizedPosition(), ContentSize(), view->Size()};
}

}
