#pragma once

#include <algorithm>

#include "game/inventory/filter/FilterSet.h"

namespace inventory {

/// Questions about a filter set.
class FilterExtensions {
public:
    /// Something is chosen; prices don't count.
    static bool IsDataAvailable(const FilterSet& filterSet, bool ignoreSortFilter) {
        return !filterSet.PlayStyleFilter.empty() || !filterSet.Grades.empty() || !filterSet.NftStatusFilter.empty() ||
               !filterSet.RarityFilter.empty() || !filterSet.AvailabilityFilter.empty() ||
               !filterSet.GearSets.empty() || !filterSet.SeasonIds.empty() ||
               (!ignoreSortFilter && !filterSet.SortTypes.empty());
    }

    /// It has `All`, or as many entries as there are other values.
    template <class Value>
    static bool IsEverythingChosen(const std::vector<Value>& chosen) {
        return std::ranges::count(chosen, Value::All) > 0 || chosen.size() + 1 == engine::EnumValues<Value>().size();
    }
};

}
