#pragma once

#include <functional>
#include <string>

#include "game/Namespaces.h"

namespace profile::wheel {

/// One entry of a wheel.
struct ItemData {
    int32_t Value = 0;
};

/// What a wheel and its cells share.
struct Context {
    int32_t SelectedIndex = 0;
    std::function<void(int)> OnCellClicked;
    /// Without it a value is written as a number.
    std::function<std::string(int32_t)> MessageOverride;
};

}
