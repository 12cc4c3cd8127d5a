/*
 * Keeps one filter set for each screen in the map of the References instance, and brings a set
 * that had all grades up to date whenever it is read.
 */
#include "game/inventory/filter/FilterStore.h"

#include "game/character/filter/FilterScreen.h"
#include "game/character/model/References.h"

namespace inventory {

std::shared_ptr<const FilterSet> FilterStore::Find(FilterScreenName screen) {
    Ref<character::References> references = *character::References::Instance;
    if (!references) return nullptr;
    auto found = references->filterSets.find(screen);
    if (found == references->filterSets.end()) return nullptr;
    if (found->second->HasAllGrades) found->second->Grades = FilterScreen::Of(screen).grades;
    return found->second;
}

void FilterStore::Keep(FilterScreenName screen, FilterSet filterSet) {
    // The order doesn't matter: grades ticked as 3, 1, 2 count as all of 1, 2, 3.
    filterSet.HasAllGrades = std::ranges::is_permutation(filterSet.Grades, FilterScreen::Of(screen).grades);
    (*character::References::Instance)->filterSets[screen] = std::make_shared<FilterSet>(std::move(filterSet));
}

}
