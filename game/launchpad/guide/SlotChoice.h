#pragma once

#include <string>
#include <vector>

#include "engine/ui/Rect.h"
#include "game/character/GearSlots.h"
#include "game/inventory/gear/GearSlot.h"

namespace fue {

/// The two gear slots that a new player is taught with: those for the racket and for the feet.
struct SlotChoice {
    /// Of the selected champ; null when he has none such.
    static const character::GearSlots* Locked();
    static const character::GearSlots* Unlocked();
    /// The player can pay for it, and the champ has the grade that it needs.
    static bool CanOpen(const character::GearSlots& slot);
    /// The player has gear for it.
    static bool HasGearFor(const character::GearSlots& slot);
    /// Has `Locked()` opened if it costs nothing. It changes when the server has answered.
    static bool OpenFree();
    /// How many of the two must be paid for.
    static int CountClosed();
    /// The selected champ wears something there.
    static bool IsFilled(std::string_view gearSubType);
    /// How much he wears.
    static int Worn();

    /// On the champ's screen; null while that shows another one.
    static Ref<Rect> ViewOf(const character::GearSlots* slot, const std::vector<Ref<inventory::GearSlot>>& views);
};

}
