#pragma once

#include "engine/data/Record.h"
#include "game/Namespaces.h"
#include "game/character/filter/FilterSet.h"
#include "game/ui/theme/CollectionHue.h"

namespace inventory {

/// The bounds of the price filter: the remote setting "filter_price_range_values".
struct PriceRangeValue {
    int32_t minValue = 0, maxValue = 99999;

    static PriceRangeValue Current();
};
RECORD(PriceRangeValue, minValue, maxValue)

/// What the filter popup of a screen offers to the player now.
struct FilterScreen {
    std::vector<FilterType> filters;
    /// The first one is the default.
    std::vector<SortType> sorts;
    std::vector<int32_t> grades;
    std::vector<int32_t> seasonIds;
    /// Of its area, for its popups.
    float hue = CollectionHue::Champs;

    static FilterScreen Of(FilterScreenName name);
    /// Everything is chosen.
    FilterSet CreateDefaultFilterSet() const;
};

}
