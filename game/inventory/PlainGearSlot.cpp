/*
 * Shows the picture of the gear a champ wears in one slot. Initialize resets the slot first, so
 * without a champ or a matching piece the faint sign remains.
 */
#include "game/inventory/PlainGearSlot.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/GearSlotsIconConfig.h"
#include "game/ui/widgets/ShowPicture.h"

namespace inventory {

void PlainGearSlot::Initialize(const std::shared_ptr<character::CharacterModelInfoData>& champ) {
    Reset();
    auto worn = champ ? champ->FindWornGear(EnumName(gearSubType)) : nullptr;
    if (!worn) return;
    // Reset has just lowered the opacity to 0.35.
    picture->SetAlpha(1);
    ShowPicture(picture, gear::PictureOf(*worn));
}

void PlainGearSlot::Reset() {
    ShowPicture(picture, "");
    picture->sprite = GearSlotsIconConfig::SharedIcon(EnumName(gearSubType));
    picture->SetAlpha(0.35f);
}

}
