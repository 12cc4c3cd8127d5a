#pragma once

#include <string>

#include "game/character/ItemList.h"
#include "game/character/filter/FilterSet.h"

namespace inventory {

/// Filters and sorts the player's collection.
class FilterExtensions {
public:
    /// What passes all filters of the set: first what has the value that was chosen first, and so on. Then sorted.
    static character::Items FilteredNft(const FilterSet& filterSet, const character::Items& allNftData);
    /// The gear item that the champ of the carousel wears comes first.
    static character::Items SortedGearList(const character::Items& gear, SortType sortType);

    /// Something is chosen; prices don't count.
    static bool IsDataAvailable(const FilterSet& filterSet, bool ignoreSortFilter) {
        return !filterSet.PlayStyleFilter.empty() || !filterSet.Grades.empty() || !filterSet.NftStatusFilter.empty() ||
               !filterSet.RarityFilter.empty() || !filterSet.AvailabilityFilter.empty() ||
               !filterSet.GearSets.empty() || !filterSet.SeasonIds.empty() ||
               (!ignoreSortFilter && !filterSet.SortTypes.empty());
    }

    /// What the row of this filter says in the popup: the chosen value, "All" or "Multiple".
    static std::string GetFilterValue(const FilterSet& filterSet, FilterType filterType,
                                      FilterScreenName filterScreenName);

    // For the analytics.

    static std::string FilterSelectionBiValue(const FilterSet& filterSet, const std::vector<FilterType>& filterTypes);
    static std::string SortingSelectionBiValue(const std::vector<SortType>& sortTypes);
};

}
