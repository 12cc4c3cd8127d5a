#pragma once

#include "game/ui/theme/IThemeGraphics.h"
#include "game/ui/theme/Theme.h"

namespace ui {

/// A component or widget that applies an entry of the theme: once when it is created, or whenever it is enabled.
template <class Base>
class Themed : public Base, public IThemeGraphics {
public:
    std::string themeColor;
    bool updateThemeWhenEnabled = false;

    /// Applies the entry now.
    virtual void UpdateUI() = 0;
    void SetThemeColor(ThemeColor color) {
        themeColor = EnumName(color);
        UpdateUI();
    }

    bool UpdateThemeWhenEnabled() const override { return updateThemeWhenEnabled; }
    std::string GetThemeColor() const override { return themeColor; }

    void OnCreated() override {
        if (!updateThemeWhenEnabled) UpdateUI();
    }
    void OnEnabled() override {
        if (updateThemeWhenEnabled) UpdateUI();
    }
};

}
