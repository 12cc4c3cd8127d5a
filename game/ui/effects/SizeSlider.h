#pragma once

#include "engine/ui/Rect.h"
#include "game/Namespaces.h"

namespace ui {

/// A progress bar that is a rectangle between two sizes.
class SizeSlider : public Component {
public:
    Ref<Rect> rectTransform;
    /// Its `sizeDelta` at 0 and at 1.
    Vec2 minVector{0, 0}, maxVector{0, 0};

    float Value() const { return value_; }
    /// From 0 to 1; what is no number counts as 0.
    void SetValue(float value) {
        value_ = std::isnan(value) ? 0 : Clamp01(value);
        if (rectTransform) rectTransform->sizeDelta = Lerp(minVector, maxVector, value_);
    }

    void OnCreated() override { SetValue(value_); }

protected:
    /// Unless the template says otherwise it is its own rectangle, as large as that is.
    void OnAdded() override {
        rectTransform = Get<Rect>();
        if (rectTransform) minVector = maxVector = rectTransform->sizeDelta;
    }

private:
    float value_ = 0;
};

}
