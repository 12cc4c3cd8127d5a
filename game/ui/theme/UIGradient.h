#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/ui/IMeshEffect.h"
#include "game/ui/theme/ITheme.h"

namespace ui {

/// Colours the graphic of the same object from one side to the other: at angle 0 from the second colour below to the
/// first above.
class UIGradient : public Component, public IMeshEffect, public ITheme {
public:
    Color m_color1, m_color2;
    /// In degrees.
    float m_angle = 0;
    /// Otherwise the angle is that on the screen, however long the graphic is.
    bool m_ignoreRatio = true;

    /// Takes the first two colours of a list.
    void UpdateUI(const std::string& themeColor) override;
    void ChangeMesh(std::vector<UiVertex>& corners) const override;
};

}
