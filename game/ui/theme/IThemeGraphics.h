#pragma once

#include "engine/object/Ref.h"
#include "game/ui/theme/ITheme.h"

namespace ui {

/// Gives something an entry of the theme.
class IThemeGraphics {
public:
    virtual ~IThemeGraphics() = default;
    /// Every time, not only once when it is created.
    virtual bool UpdateThemeWhenEnabled() const = 0;
    virtual std::string GetThemeColor() const = 0;
    /// What it restyles, or none.
    virtual Ref<ITheme> ThemeBase() const = 0;
};

}
