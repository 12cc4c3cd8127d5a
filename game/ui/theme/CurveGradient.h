#pragma once

#include "engine/animation/Gradient.h"
#include "engine/scene/Component.h"
#include "engine/ui/IMeshEffect.h"
#include "game/ui/theme/ITheme.h"

namespace ui {

/// Colours the graphic of the same object by a gradient from left to right.
class CurveGradient : public Component, public IMeshEffect, public ITheme {
public:
    Gradient gradient;
    /// With (0, 1) it runs from the top down.
    Vec2 direction{1, 0};

    void UpdateUI(const std::string& themeColor) override;
    void ChangeMesh(std::vector<UiVertex>& corners) const override;
};

}
