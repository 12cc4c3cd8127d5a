#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/ui/theme/ThemeManagerFactory.h"

namespace ui {

/// Looks colours up in the theme that the app's configuration names.
class ThemeManager : public Component, public IThemeManager {
public:
    /// Taken from the configuration at the first look-up.
    static inline Global<std::shared_ptr<Theme>> currentTheme;

    /// The one that ships while there is no configuration yet, as when the first scene is built.
    static const Theme& Current();
    /// White when the theme has no colour of that name.
    static Color GetColor(const std::string& colorField);
    /// `NoEntry` when the theme has none of that name. One of another kind, or no theme at all, is logged.
    template <class T>
    static T Get(const std::string& colorField) {
        return std::get<T>(Entry(colorField, NoEntry<T>()));
    }

    void OnCreated() override;

private:
    static void Initilize();
    static void TakeConfiguredTheme();
    static ThemeEntry Entry(const std::string& name, ThemeEntry none);
    ThemeEntry Read(const std::string& theme, ThemeEntry none) const override { return Entry(theme, std::move(none)); }
};

}
