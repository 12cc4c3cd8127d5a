/*
 * Shows a row for each filter of a screen, and a tap on it opens that filter's values. What was
 * ticked comes back through the close handler, passes through ChosenValues and goes into the
 * shared filter set, from which the texts of the rows are then read again. Rows and
 * screen_.filters are matched by index, so PopulateUi is meant to run once, before any refresh.
 */
#include "game/inventory/filter/FilterUiHandler.h"

#include "game/character/filter/FilterConfig.h"
#include "game/character/filter/FilterExtensions.h"
#include "game/character/filter/FilterKind.h"
#include "game/inventory/filter/FilterAttributeHandler.h"
#include "game/inventory/filter/FilterSubAttributeView.h"
#include "game/ui/build/Style.h"

namespace inventory {

void FilterUiHandler::PopulateUi(std::shared_ptr<FilterSet> filterSet, FilterScreenName name,
                                 const FilterScreen& screen) {
    filterSet_ = std::move(filterSet);
    name_ = name;
    screen_ = screen;
    for (FilterType type : screen_.filters) {
        auto row = rows_.emplace_back(FilterAttributeHandler::Make(Owner(), false));
        row->Show(FilterConfig::Shared().EntryOf(type));
        row->onFilterButtonClicked = [this, type] { OnFilterTypeClicked(type); };
    }
    RefreshAttributeUi();
}

void FilterUiHandler::RefreshAttributeUi() {
    for (size_t i = 0; i < rows_.size(); ++i)
        rows_[i]->filterValue->text = FilterExtensions::GetFilterValue(*filterSet_, screen_.filters[i], name_);
}

void FilterUiHandler::OnFilterTypeClicked(FilterType type) {
    AreaHue hue(screen_.hue);
    auto view = FilterSubAttributeView::Open();
    if (view)
        view->Init(type, screen_, filterSet_,
                   WhileAlive(this, [this, type](const auto& ticked) { OnFilterSubTypeClosed(type, ticked); }));
}

void FilterUiHandler::OnFilterSubTypeClosed(FilterType type, const std::vector<int>& ticked) {
    // The price range has no kind. Its popup has already written the prices into this same set, so
    // only the texts need a refresh.
    if (const FilterKind* kind = FilterKind::Find(type)) kind->choose(*filterSet_, ChosenValues(type, ticked, screen_));
    RefreshAttributeUi();
}

// For grades 1, 2, 3 with none ticked the result is 1, 2, 3. Kinds other than grade and season get
// a single 0 instead, the value that FilterSubAttributeView looks for when it ticks all rows.
std::vector<int> FilterUiHandler::ChosenValues(FilterType type, const std::vector<int>& ticked,
                                               const FilterScreen& screen) {
    if (!ticked.empty()) return ticked;
    if (type == FilterType::Grade) return screen.grades;
    if (type == FilterType::Season) return screen.seasonIds;
    return {0};
}

}
