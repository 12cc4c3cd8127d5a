#pragma once

#include "engine/scene/Component.h"
#include "game/ui/theme/Themed.h"
#include "game/ui/theme/UICornersGradient.h"

namespace ui {

/// Gives the corners of a gradient four colours of the theme.
class CornerGradientThemeColor : public Themed<Component> {
public:
    /// The object's own when the scene sets none.
    Ref<UICornersGradient> cornersGradient;

    void UpdateUI() override {
        if (!cornersGradient) cornersGradient = Get<UICornersGradient>();
        if (cornersGradient) cornersGradient->UpdateUI(themeColor);
    }
    Ref<ITheme> ThemeBase() const override { return cornersGradient; }
};

}
