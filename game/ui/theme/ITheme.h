#pragma once

#include <string>

#include "game/Namespaces.h"

namespace ui {

/// Can restyle itself by an entry of the theme.
class ITheme {
public:
    virtual ~ITheme() = default;
    virtual void UpdateUI(const std::string& themeColor) = 0;
};

}
