#pragma once

#include "engine/event/Event.h"
#include "engine/ui/Control.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

/// A number between two others, which the player may drag and code may set.
class Slider : public Control, public IPointerDown, public IDrag {
public:
    enum class Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

    float minValue = 0;
    float maxValue = 1;
    bool wholeNumbers = false;
    Direction direction = Direction::LeftToRight;
    /// Follow the value by their anchors.
    Ref<Rect> fill;
    Ref<Rect> handle;
    Event<float> onChanged;

    /// Always within the limits, also when those were changed later.
    float Value() const { return Limited(value_); }
    void Set(float value) { Change(value, true); }
    void SetSilently(float value) { Change(value, false); }

    /// 0 at the smallest value, 1 at the largest.
    float Normalized() const { return InverseLerp(minValue, maxValue, Value()); }
    void SetNormalized(float part) { Set(Lerp(minValue, maxValue, part)); }

    void OnEnabled() override { PlaceParts(); }
    void OnPointerDown(const PointerEvent& event) override { Follow(event); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }

private:
    float Limited(float value) const;
    void Change(float value, bool tell);
    void Follow(const PointerEvent& event);
    void PlaceParts();

    float value_ = 0;
};

}
