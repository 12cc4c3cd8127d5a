#pragma once

#include <memory>

#include "game/Namespaces.h"
#include "game/character/filter/FilterSet.h"

namespace inventory {

/// What the player has chosen in the filters of each screen, for as long as the app runs. Who has chosen all grades
/// goes on to see all, also when he wins gear that rises higher.
class FilterStore {
public:
    /// Null until the screen's filter popup was opened for the first time.
    static std::shared_ptr<const FilterSet> Find(FilterScreenName screen);
    static void Keep(FilterScreenName screen, FilterSet filterSet);
};

}
