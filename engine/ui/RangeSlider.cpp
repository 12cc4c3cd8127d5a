/*
 * Turns touches into a low and a high value and shows both by moving the anchors of the parts. A
 * press chooses the handle and keeps the choice in movesHigh_, which the drags after it use, so a
 * press has to come first. All ways of setting the values end in Change, which orders, limits and
 * stores them.
 */
#include "engine/ui/RangeSlider.h"

#include <algorithm>
#include <cmath>

namespace engine {

float RangeSlider::Limited(float value) const { return std::max(minValue, std::min(maxValue, value)); }

void RangeSlider::Change(float low, float high, bool tell) {
    if (low > high) std::swap(low, high);
    low = Limited(low);
    high = Limited(high);
    // Has to come before the fields are written, since Low() and High() read them.
    if (low == Low() && high == High()) tell = false;
    low_ = low;
    high_ = high;
    PlaceParts();
    if (tell) onChanged(low, high);
}

float RangeSlider::ValueAt(Vec2 screenPoint) const {
    const Rect& track = GetRect();
    float place = Place().ToLocal(Vec3(screenPoint, Place().Position().z)).x;
    return Lerp(minValue, maxValue, InverseLerp(track.Min().x, track.Max().x, place));
}

/// Where both handles lie together, the one that can go there is taken.
void RangeSlider::OnPointerDown(const PointerEvent& event) {
    float value = ValueAt(event.position);
    float toLow = std::abs(value - Low()), toHigh = std::abs(value - High());
    // With both handles at 0.3, a press at 0.5 is equally far from each but above High(), so the
    // high one moves; at 0.1 the low one does.
    movesHigh_ = toHigh < toLow || (toHigh == toLow && value > High());
    OnDrag(event);
}

void RangeSlider::OnDrag(const PointerEvent& event) {
    if (!Responds()) return;
    float value = ValueAt(event.position);
    // The moving handle stops at the other one, so a drag never swaps them.
    if (movesHigh_)
        Set(Low(), std::max(Low(), value));
    else
        Set(std::min(High(), value), High());
}

void RangeSlider::PlaceParts() {
    float low = InverseLerp(minValue, maxValue, Low()), high = InverseLerp(minValue, maxValue, High());
    if (lowHandle) lowHandle->anchorMin.x = lowHandle->anchorMax.x = low;
    if (highHandle) highHandle->anchorMin.x = highHandle->anchorMax.x = high;
    if (!fill) return;
    fill->anchorMin.x = low;
    fill->anchorMax.x = high;
}

}
