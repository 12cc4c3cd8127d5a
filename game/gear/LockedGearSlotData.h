#pragma once

#include <optional>
#include <string>

#include "game/character/GearSlots.h"
#include "game/character/ItemFees.h"
#include "game/gear/GearSubType.h"

namespace gear {

/// Whether a champ's gear slot is locked, and what opens it.
struct LockedGearSlotData {
    GearSubType SubType{};
    character::ItemFees::Fee UnlockFeeData;
    /// From 1; the champ needs this grade. 0 or less: any grade will do.
    int LockGrade = 0;
    bool LockedByGrade = false;
    std::optional<character::GearSlots> GearSlots;
    std::string UnlockAmount;
    bool IsSlotLocked = false;
    float UnlockValue = 0;
    bool InsufficientFunds = false;
};

}
