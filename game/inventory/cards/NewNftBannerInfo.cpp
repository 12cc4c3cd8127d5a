/*
 * Shows the new mark if the caller's condition holds, there is a record and IsNew agrees, and
 * clears it once seen.
 */
#include "game/inventory/cards/NewNftBannerInfo.h"

#include "game/character/CharacterModelInfo.h"
#include "game/gear/GearNotificationHelper.h"

namespace inventory {

void NewNftBannerInfo::Initialize(const character::Item& record, bool additionalConditionMet) {
    nftInfoData = record;
    Initialize(additionalConditionMet && record && character::CharacterModelInfo::Instance()->IsNew(*record));
}

void NewNftBannerInfo::MarkSeen() {
    // Under an inactive parent the player can't have seen the banner, so the id is kept.
    if (!newBanner || !newBanner->ActiveInHierarchy() || !nftInfoData || nftInfoData->listed) return;
    SetBannerVisibility(false);
    gear::GearNotificationHelper::ClearNewNftId(nftInfoData->characterId);
}

}
