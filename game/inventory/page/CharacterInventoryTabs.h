/*
 * Gives each inventory sub-tab its label, which the page looks for within a tab's name to choose
 * the content.
 */
#pragma once

#include <string>

namespace inventory {

/// The names of the inventory's sub-tabs.
class CharacterInventoryTabs {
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
            // CHAMPS comes here, as would a value outside the enum.
            default:
                return "Champs";
        }
    }
};

}
