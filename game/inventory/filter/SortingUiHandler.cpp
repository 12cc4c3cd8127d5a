/*
 * Lists the sort orders of a screen as rows to tick. A tap writes straight into the shared filter
 * set, and the rows then read their ticks from it again.
 */
#include "game/inventory/filter/SortingUiHandler.h"

#include "game/character/filter/FilterConfig.h"
#include "game/inventory/filter/FilterAttributeHandler.h"

namespace inventory {

void SortingUiHandler::PopulateUi(std::shared_ptr<FilterSet> filterSet, const std::vector<SortType>& sorts) {
    filterSet_ = std::move(filterSet);
    for (SortType sort : sorts) {
        auto row = FilterAttributeHandler::Make(Owner(), true);
        row->Show(FilterConfig::Shared().EntryOf(sort));
        row->onFilterButtonClicked = [this, sort] { OnSortAttributeClicked(sort); };
        rows_.emplace_back(sort, row);
    }
    RefreshAttributeUi();
}

void SortingUiHandler::RefreshAttributeUi() {
    for (const auto& [sort, row] : rows_) row->SetToggleValue(std::ranges::count(filterSet_->SortTypes, sort) > 0);
}

void SortingUiHandler::OnSortAttributeClicked(SortType sort) {
    // This must be read before the list is cleared. With one order ticked, a tap on another
    // replaces it, and a tap on the same one leaves none.
    bool wasChosen = std::ranges::count(filterSet_->SortTypes, sort) > 0;
    filterSet_->SortTypes.clear();
    if (!wasChosen) filterSet_->SortTypes.push_back(sort);
    RefreshAttributeUi();
}

}
