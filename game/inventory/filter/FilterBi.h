#pragma once

#include <string>
#include <vector>

#include "game/bi/BiEvent.h"
#include "game/character/ItemList.h"
#include "game/character/filter/FilterSet.h"

namespace inventory {

/// What was set when the player pressed one of the popup's buttons.
struct FilterBiData {
    /// Reset otherwise.
    bool isApplied = false;
    /// At a reset what it took away.
    inventory::FilterSet FilterSet;
    std::vector<FilterType> ValidFilterTypes;
    std::vector<SortType> ValidSortingTypes;
};

/// Reports the use of a filter popup. The screen that opens it sends both events, with the items that it shows then.
class FilterBi : public BiEvent {
public:
    /// "inventory_view" or "marketplace_view".
    explicit FilterBi(std::string eventName) : BiEvent(std::move(eventName)) {}

    void SendFilterOpenEvent(const std::string& sectionName, const character::Items& shown,
                             const std::string& subSectionName = "");
    /// Once the list has changed after the popup.
    void SendFilterEvent(const std::string& sectionName, const FilterBiData& filterBiData,
                         const character::Items& shown, const std::string& subSectionName = "");

private:
    void SendWith(StrParams params, const std::string& sectionName, const character::Items& shown,
                  const std::string& subSectionName);
};

}
