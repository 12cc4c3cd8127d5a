#pragma once

#include "engine/scene/Component.h"
#include "game/ui/theme/CurveGradient.h"
#include "game/ui/theme/Themed.h"

namespace ui {

/// Gives a gradient effect a gradient of the theme.
class Gradient2Theme : public Themed<Component> {
public:
    /// The object's own when the scene sets none.
    Ref<CurveGradient> gradient2;

    void UpdateUI() override {
        if (!gradient2) gradient2 = Get<CurveGradient>();
        if (gradient2) gradient2->UpdateUI(themeColor);
    }
    Ref<ITheme> ThemeBase() const override { return gradient2; }
};

}
