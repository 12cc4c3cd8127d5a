#pragma once

#include <cstdint>
#include <vector>

#include "game/character/filter/FilterAndSortTypes.h"

namespace inventory {

/// What is chosen in the filters of one screen, in the order of choosing. An empty list doesn't restrict.
struct FilterSet {
    std::vector<PlayStyleFilterType> PlayStyleFilter;
    /// From 0.
    std::vector<int32_t> Grades;
    /// Those are all that were offered: see `FilterStore`.
    bool HasAllGrades = false;
    std::vector<NftStatusFilterType> NftStatusFilter;
    std::vector<RarityFilterType> RarityFilter;
    std::vector<AvailabilityFilterType> AvailabilityFilter;
    float MinPriceRange = 0, MaxPriceRange = 0;
    std::vector<GearSetId> GearSets;
    std::vector<int32_t> SeasonIds;
    /// The first one counts that the screen understands.
    std::vector<SortType> SortTypes;
};

}
