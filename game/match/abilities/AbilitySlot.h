#pragma once

#include <string>

namespace character {
struct GearSlots;
}

namespace match {

/// The slots of the champ that the player has chosen for the match.
class AbilitySlot {
public:
    /// Null when the champ has none for this kind of gear.
    static const character::GearSlots* Find(const std::string& gearSubType);
    /// What is in it may be used.
    static bool IsOpen(const character::GearSlots& slot);
};

}
