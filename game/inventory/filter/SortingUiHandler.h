#pragma once

#include <memory>
#include <vector>

#include "game/Namespaces.h"
#include "game/character/filter/FilterSet.h"

namespace inventory {

class FilterAttributeHandler;

/// The column of a screen's orders, of which one or none is ticked.
class SortingUiHandler : public Component {
public:
    /// The set is changed when the player has chosen.
    void PopulateUi(std::shared_ptr<FilterSet> filterSet, const std::vector<SortType>& sorts);
    /// What the set says now.
    void RefreshAttributeUi();

private:
    void OnSortAttributeClicked(SortType sort);

    std::shared_ptr<FilterSet> filterSet_;
    std::vector<std::pair<SortType, Ref<FilterAttributeHandler>>> rows_;
};

}
