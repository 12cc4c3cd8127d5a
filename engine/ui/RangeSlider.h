#pragma once

#include "engine/event/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

/// A part of a range of numbers, from a low to a high one. The player drags the nearer of the two handles.
class RangeSlider : public Control, public IPointerDown, public IDrag {
public:
    float minValue = 0;
    float maxValue = 1;
    /// Follow the values by their anchors.
    Ref<Rect> lowHandle;
    Ref<Rect> highHandle;
    /// Between the handles.
    Ref<Rect> fill;
    /// With the low and the high value.
    Event<float, float> onChanged;

    /// Always within the limits, also when those were changed later.
    float Low() const { return Limited(low_); }
    float High() const { return Limited(high_); }
    /// In either order.
    void Set(float low, float high) { Change(low, high, true); }
    void SetSilently(float low, float high) { Change(low, high, false); }

    void OnEnabled() override { PlaceParts(); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    float Limited(float value) const;
    float ValueAt(Vec2 screenPoint) const;
    void Change(float low, float high, bool tell);
    void PlaceParts();

    float low_ = 0;
    float high_ = 1;
    bool movesHigh_ = false;
};

}
