#pragma once

#include <string>

#include "game/ui/theme/Theme.h"

namespace ui {

/// Knows the theme's entries by name.
class IThemeManager {
public:
    virtual ~IThemeManager() = default;

    template <class T>
    T get(const std::string& theme) const {
        return std::get<T>(Read(theme, NoEntry<T>()));
    }

private:
    /// Answers the given value when the theme has no entry of its kind.
    virtual ThemeEntry Read(const std::string& theme, ThemeEntry none) const = 0;
};

}
