#pragma once

#include "engine/scene/Component.h"
#include "game/ui/theme/ITheme.h"

namespace engine {
class Graphic;
}

namespace ui {

/// Lets a graphic take its colour from the theme.
class GraphicTheme : public Component, public ITheme {
public:
    /// The object's own when the scene sets none.
    Ref<Graphic> graphic;

    void UpdateUI(const std::string& themeColor) override;
};

}
