#pragma once

#include "engine/event/Event.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Widget.h"

namespace engine {

/// Moves a content that is larger than the view it lies in. The content never leaves the view: it stops at its ends.
/// Drags on other widgets can be handed to it by calling its drag methods.
class ScrollView : public Widget, public IPointerDown, public IBeginDrag, public IDrag, public IEndDrag {
public:
    Ref<Rect> content;
    /// The content's parent.
    Ref<Rect> viewport;
    bool horizontal = true;
    bool vertical = true;
    float sensitivity = 1;
    /// Goes on after a drag; each second leaves this part of the speed.
    bool inertia = true;
    float decelerationRate = 0.135f;
    /// Once in a frame in which the content moved or changed its size, with the normalised position.
    Event<Vec2> onChanged;

    /// 0 is left and bottom, 1 right and top. Along an axis on which everything fits it is 0: the end is in sight.
    Vec2 NormalizedPosition() const;
    float VerticalPosition() const { return NormalizedPosition().y; }
    /// Values outside 0..1 stop at the ends.
    void SetVerticalPosition(float position);

    /// How much of the content is hidden before the view's beginning: left (axis 0) or top (axis 1).
    float Offset(int axis) const;
    /// As far as the ends allow. To the content's velocity this is no movement.
    void SetOffset(int axis, float offset);
    /// 0 while there is no content.
    Vec2 ViewSize() const;

    /// Of the content, in units a second.
    Vec2 Velocity() const { return velocity_; }
    void StopMovement() { velocity_ = Vec2(0); }
    bool Dragging() const { return dragging_; }

    void OnPointerDown(const PointerEvent&) override { StopMovement(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override;

    void OnEnabled() override { shown_ = Look(); }
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    /// What the player sees of the content.
    struct Sight {
        Vec2 position, contentSize, viewSize;
        bool operator==(const Sight&) const = default;
    };

    const Rect* View() const;
    Vec2 ContentSize() const;
    /// The content's lower left corner in the view.
    Vec2 ContentMin() const;
    Vec2 PointInView(Vec2 screenPoint) const;
    /// As far as the ends allow, along the enabled directions.
    void MoveContent(Vec2 by);
    void MeasureVelocity();
    Sight Look() const;

    Vec2 velocity_{0, 0};
    Vec2 dragPoint_{0, 0};
    Vec2 lastPlace_{0, 0};
    bool dragging_ = false;
    int64_t dragBegan_ = 0;
    Sight shown_{};
};

}
