#pragma once

#include <algorithm>

#include "engine/math/Math.h"
#include "engine/ui/Rect.h"

namespace match {

/// A marker that stands where a value lies in its range.
class UI_Container_Positioner_Horizontal : public engine::Component {
public:
    /// From the smallest value's place to the largest one's.
    engine::Vec2 posX_range{0, 0};
    engine::Vec2 field_range{0, 1};
    float locationVal = 0;
    /// Its own.
    engine::Ref<engine::Rect> rectTransform;

    void Initialize(float minRange, float maxRange) { field_range = {minRange, maxRange}; }
    void SetCurrentValue(float value) { locationVal = std::clamp(value, field_range.x, field_range.y); }
    static float MapValueToRange(float value, float fromMin, float fromMax, float toMin, float toMax) {
        return (value - fromMin) / (fromMax - fromMin) * (toMax - toMin) + toMin;
    }

    void OnStart() override { rectTransform = Get<engine::Rect>(); }
    void OnFrame() override;
};

}
