/*
 * Turns the opening and the use of a filter popup into analytics events. Both public methods fill
 * in only the parameters that differ and pass them to SendWith, which adds the shared ones, puts
 * them into the event's fields and sends it.
 */
#include "game/inventory/filter/FilterBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/character/NftExtensions.h"
#include "game/character/filter/FilterExtensions.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

void FilterBi::SendFilterOpenEvent(const std::string& sectionName, const character::Items& shown,
                                   const std::string& subSectionName) {
    SendWith({{Str0, StrellBiConstants::BI_VIEW_OPEN}}, sectionName, shown, subSectionName);
}

void FilterBi::SendFilterEvent(const std::string& sectionName, const FilterBiData& filterBiData,
                               const character::Items& shown, const std::string& subSectionName) {
    SendWith({{Str0, StrellBiConstants::BI_CLICK},
              {Str1, filterBiData.isApplied ? "apply" : "reset"},
              {Str7, FilterExtensions::FilterSelectionBiValue(filterBiData.FilterSet, filterBiData.ValidFilterTypes)},
              {Str8, FilterExtensions::SortingSelectionBiValue(filterBiData.ValidSortingTypes)}},
             sectionName, shown, subSectionName);
}

// The shared keys are set after the caller's, so a value that a caller gives under Str2, Str3,
// Str4 or Str10 is overwritten. Str5 is left out when there is no subsection.
void FilterBi::SendWith(StrParams params, const std::string& sectionName, const character::Items& shown,
                        const std::string& subSectionName) {
    params[Str2] = "filter_sort_screen";
    params[Str3] = *UiManager::TriggerSource;
    params[Str4] = sectionName;
    params[Str10] = NftExtensions::GetNftIds(shown);
    if (!subSectionName.empty()) params[Str5] = subSectionName;
    // Both parameter fields are replaced whole, so a second event from the same object carries
    // nothing over.
    strParams = std::move(params);
    intParams = {{Int0, static_cast<int>(shown.size())}};
    Send();
}

}
