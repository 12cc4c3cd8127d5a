#pragma once

#include <functional>

#include "game/core/device/CountryInfo.h"

namespace onboarding::countrySelection {

/// What the country list shares with its rows.
struct Context {
    int SelectedIndex = -1;
    std::function<void(int)> OnCellClicked;
};

/// What one row shows.
struct ItemData {
    onboarding::CountryInfo CountryInfo;
};

}
