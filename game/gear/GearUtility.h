#pragma once

#include <string>
#include <string_view>

#include "game/gear/GearSubType.h"

namespace gear {

struct GearModelInfoData;

/// The address of its thumbnail, else of its first picture; empty without either.
std::string PictureOf(const GearModelInfoData& gear);

/// How often its activated ability works in a match, with so many times the usual charges.
int UsesInMatch(const GearModelInfoData& gear, float charges);

/// What the slots of gear are called elsewhere.
class GearUtility {
public:
    static GearCategory ConvertToGearCategory(GearSubType gearSubType);
    /// The other way round. Here, too, what is unknown is a racket.
    static GearSubType ConvertToGearSubType(GearCategory category);
    /// For the analytics; empty for an unknown slot.
    static std::string GetGearSubTypeBiName(std::string_view gearSubType);
};

class GearLocationString {
public:
    /// The slot name that templates use.
    static std::string GetString(GearLocation location);
};

}
