#pragma once

#include "engine/scene/Component.h"
#include "game/ui/theme/Themed.h"
#include "game/ui/theme/TwoColorGradient.h"

namespace ui {

/// Gives a gradient of two colours those of the theme.
class GradientTheme : public Themed<Component> {
public:
    /// The object's own when the scene sets none.
    Ref<TwoColorGradient> gradient;

    void UpdateUI() override {
        if (!gradient) gradient = Get<TwoColorGradient>();
        if (gradient) gradient->UpdateUI(themeColor);
    }
    Ref<ITheme> ThemeBase() const override { return gradient; }
};

}
