#include "game/inventory/filter/FilterStore.h"

#include "game/character/model/References.h"

namespace inventory {

std::shared_ptr<const FilterSet> FilterStore::Find(FilterScreenName screen) {
    Ref<character::References> references = *character::References::Instance;
    if (!references) return nullptr;
    auto found = references->filterSets.find(screen);
    return found != references->filterSets.end() ? found->second : nullptr;
}

void FilterStore::Keep(FilterScreenName screen, FilterSet filterSet) {
    (*character::References::Instance)->filterSets[screen] = std::make_shared<FilterSet>(std::move(filterSet));
}

}
