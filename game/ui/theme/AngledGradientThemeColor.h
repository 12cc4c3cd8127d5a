#pragma once

#include "engine/scene/Component.h"
#include "game/ui/theme/Themed.h"
#include "game/ui/theme/UIGradient.h"

namespace ui {

/// Gives an angled gradient two colours of the theme.
class AngledGradientThemeColor : public Themed<Component> {
public:
    /// The object's own when the scene sets none.
    Ref<UIGradient> uiGradient;

    void UpdateUI() override {
        if (!uiGradient) uiGradient = Get<UIGradient>();
        if (uiGradient) uiGradient->UpdateUI(themeColor);
    }
    Ref<ITheme> ThemeBase() const override { return uiGradient; }
};

}
