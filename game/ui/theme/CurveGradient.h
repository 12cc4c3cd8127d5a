#pragma once

#include "engine/ui/GradientEffect.h"
#include "game/ui/theme/ITheme.h"

namespace ui {

/// A gradient effect that takes its gradient from the theme.
class CurveGradient : public GradientEffect, public ITheme {
public:
    void UpdateUI(const std::string& themeColor) override;
};

}
