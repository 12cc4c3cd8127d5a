/*
 * Wants the step only while the popup holds a piece that CanUpgradeGear accepts.
 */
#include "game/inventory/guide/FueGearUpgrade.h"

#include "game/character/CharacterModelInfo.h"

namespace fue {

bool FueGearUpgrade::IsWanted() {
    return popup->Gear() && character::CharacterModelInfo::CanUpgradeGear(popup->Gear());
}

}
