/*
 * Writes a gear item's season in a short or a long form, and hides the text where there is none.
 */
#include "game/character/attributes/CharacterInfoSeasonIdAttributeView.h"

#include "game/gear/GearModelInfoData.h"
#include "game/ui/OptionalParts.h"

namespace character {

void CharacterInfoSeasonIdAttributeView::SetGearAttributeData(const gear::GearModelInfoData& gear) {
    // A missing season and season 0 both count as none.
    int64_t season = gear.SeasonId.value_or(0);
    SetVisible(attributeValue, season != 0);
    if (season != 0)
        SetAttributeText(Fill(displayType == SeasonIdDisplayType::ShortName ? "S{0}" : "Season {0}", season));
}

}
