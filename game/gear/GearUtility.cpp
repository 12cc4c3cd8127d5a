/*
 * Translates gear slots between the names and enums that inventory, analytics and templates use,
 * and works out an item's picture and its uses in a match. Unknown slots end up as rackets in the
 * enum conversions.
 */
#include "game/gear/GearUtility.h"

#include <cmath>

#include "game/gear/GearModelInfoData.h"

namespace gear {

std::string PictureOf(const GearModelInfoData& gear) {
    return gear.Display.Thumbnail.empty() ? gear.GetGearIconURL().Str() : gear.Display.Thumbnail;
}

int UsesInMatch(const GearModelInfoData& gear, float charges) {
    constexpr int WithoutAmmo = 2;
    // Halves go to the even number in the default rounding mode: 3 ammo at 1.5 charges is 4.5 and
    // gives 4.
    int uses = int(std::nearbyint(float(gear.Ammo) * charges));
    // Also taken when the product rounds down to 0.
    return uses > 0 ? uses : WithoutAmmo;
}

GearCategory GearUtility::ConvertToGearCategory(GearSubType gearSubType) {
    // The cast relies on both enums listing these three in the same order: Headwear, Outfit, Feet
    // against HEAD, BODY, HAND.
    bool known = gearSubType >= GearSubType::Headwear && gearSubType <= GearSubType::Feet;
    return known ? GearCategory(gearSubType) : GearCategory::RACKET;
}

GearSubType GearUtility::ConvertToGearSubType(GearCategory category) {
    // Works because the numbers match both ways: HAND is 2, as is Feet.
    return static_cast<GearSubType>(ConvertToGearCategory(static_cast<GearSubType>(category)));
}

std::string GearUtility::GetGearSubTypeBiName(std::string_view gearSubType) {
    auto type = ParseEnum<GearSubType>(gearSubType);
    if (!type) return "";
    // "Headwear" becomes "headwear_gear"; only Feet has a name of its own.
    return *type == GearSubType::Feet ? "hands_feet_gear" : ToLower(gearSubType) + "_gear";
}

std::string GearLocationString::GetString(GearLocation location) {
    switch (location) {
        case GearLocation::Head:
            return "Head";
        case GearLocation::Feet:
            return "Feet";
        case GearLocation::Body:
            return "Outfit";
        case GearLocation::HeadAccessories:
            return "Headwear";
        default:
            return "Racket";
    }
}

}
