#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/ui/IMeshEffect.h"
#include "game/ui/theme/ITheme.h"

namespace ui {

/// Colours the graphic of the same object from the first colour above to the second below.
class TwoColorGradient : public Component, public IMeshEffect, public ITheme {
public:
    Color color1, color2;

    /// Takes the first two colours of a list.
    void UpdateUI(const std::string& themeColor) override;
    void ChangeMesh(std::vector<UiVertex>& corners) const override;
};

}
