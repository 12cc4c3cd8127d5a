#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/IMeshEffect.h"
#include "game/ui/theme/CornerColors.h"
#include "game/ui/theme/ITheme.h"

namespace ui {

/// Colours the graphic of the same object from its four corners.
class UICornersGradient : public Component, public IMeshEffect, public ITheme {
public:
    CornerColors m_cornerColors;

    /// Takes the first four colours of a list, clockwise from the top left.
    void UpdateUI(const std::string& themeColor) override;
    void ChangeMesh(std::vector<UiVertex>& corners) const override;
};

}
