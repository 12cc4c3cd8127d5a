#pragma once

#include "engine/scene/Component.h"
#include "game/ui/theme/Themed.h"

namespace engine {
class Graphic;
}

namespace ui {

/// Gives a graphic a colour of the theme.
class GraphicThemeColor : public Themed<Component> {
public:
    /// The object's own when the scene sets none.
    Ref<Graphic> graphic;

    void UpdateUI() override;
    Ref<ITheme> ThemeBase() const override { return {}; }
};

}
