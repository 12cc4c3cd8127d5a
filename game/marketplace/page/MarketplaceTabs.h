/*
 * Names the market's sub-tabs and gives each its label.
 */
#pragma once

#include <string>

namespace marketplace {

/// The names of the market's sub-tabs.
class MarketplaceTabs {
public:
    enum Enum { CHAMPS, PASSES, GEAR, OTHER };

    static std::string ToUIString(Enum value) {
        switch (value) {
            case PASSES:
                return "Passes";
            case GEAR:
                return "Gear";
            case OTHER:
                return "Other";
            // CHAMPS has no case of its own and lands here, as would a value outside the
            // enumeration.
            default:
                return "Champs";
        }
    }
};

}
