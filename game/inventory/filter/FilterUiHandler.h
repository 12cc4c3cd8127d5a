#pragma once

#include <memory>
#include <vector>

#include "game/character/filter/FilterScreen.h"

namespace inventory {

class FilterAttributeHandler;

/// The column of a screen's filters, each with what is chosen in it. A tap on one opens its values.
class FilterUiHandler : public Component {
public:
    /// The set is changed when the player has chosen.
    void PopulateUi(std::shared_ptr<FilterSet> filterSet, FilterScreenName name, const FilterScreen& screen);
    /// What the set says now.
    void RefreshAttributeUi();

    /// What the set gets for the values that were ticked. None ticked means no restriction.
    static std::vector<int> ChosenValues(FilterType type, const std::vector<int>& ticked, const FilterScreen& screen);

private:
    void OnFilterTypeClicked(FilterType type);
    void OnFilterSubTypeClosed(FilterType type, const std::vector<int>& ticked);

    std::shared_ptr<FilterSet> filterSet_;
    FilterScreenName name_{};
    FilterScreen screen_;
    /// One for each filter of the screen.
    std::vector<Ref<FilterAttributeHandler>> rows_;
};

}
