/*
 * Answers display questions from a template's own fields, except the curse check, which asks the
 * ability data in the GearModelInfo store.
 */
#include "game/gear/GearModelInfoData.h"

#include <algorithm>

#include "game/gear/GearModelInfo.h"

namespace gear {

std::string GearModelInfoData::GetPlaystyle() const {
    // With no traits an empty style is returned as it is; the dash appears only when traits exist
    // but none is named Style.
    if (!Style.empty() || Traits.empty()) return Style;
    auto style = std::ranges::find(Traits, "Style", &Trait::Name);
    return style != Traits.end() ? style->Value : "-";
}

std::string GearModelInfoData::GetDisplayName(bool uppercase) const {
    return uppercase ? ToUpper(Display.Name) : Display.Name;
}

Text GearModelInfoData::GetGearIconURL() const { return Media.empty() ? Text() : Text(Media.front().File); }

bool GearModelInfoData::ContainsCurse() const {
    const GearAbilitiesData& abilities = GearModelInfo::Instance()->GearAbilityData;
    return std::ranges::any_of(Abilities, [&](const Ability& own) { return abilities.IsCurse(own.GearAbilityId); });
}

}
