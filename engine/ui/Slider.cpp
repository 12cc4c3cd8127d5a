/*
 * Keeps one number and shows it by the anchors of a fill and a handle. Presses and drags go
 * through Follow, which turns the finger's place on the track into a fraction; like values set by
 * code, it ends in Change, where it is limited, stored and told.
 */
#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Slider::Limited(float value) const {
    float limited = std::max(minValue, std::min(maxValue, value));
    return wholeNumbers ? std::nearbyint(limited) : limited;
}

void Slider::Change(float value, bool tell) {
    value = Limited(value);
    // Value() still gives the old number here, so this has to precede the write.
    if (value == Value()) tell = false;
    value_ = value;
    PlaceParts();
    if (tell) onChanged(value);
}

void Slider::Follow(const PointerEvent& event) {
    if (!Responds()) return;
    const Rect& track = GetRect();
    int axis = direction == Direction::LeftToRight || direction == Direction::RightToLeft ? 0 : 1;
    Vec2 point = Vec2(Place().ToLocal(Vec3(event.position, Place().Position().z)));
    float part = InverseLerp(track.Min()[axis], track.Max()[axis], point[axis]);
    bool reversed = direction == Direction::RightToLeft || direction == Direction::TopToBottom;
    // On a track from -50 to 50 a finger at 30 gives 0.8, or 0.2 when reversed.
    SetNormalized(reversed ? 1 - part : part);
}

void Slider::PlaceParts() {
    int axis = direction == Direction::LeftToRight || direction == Direction::RightToLeft ? 0 : 1;
    bool reversed = direction == Direction::RightToLeft || direction == Direction::TopToBottom;
    float place = reversed ? 1 - Normalized() : Normalized();
    if (fill) {
        // A reversed fill grows from the far end: 0.3 gives anchors 0.7 and 1.
        fill->anchorMin[axis] = reversed ? place : 0;
        fill->anchorMax[axis] = reversed ? 1 : place;
    }
    if (handle) handle->anchorMin[axis] = handle->anchorMax[axis] = place;
}

}
