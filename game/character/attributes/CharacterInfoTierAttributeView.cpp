/*
 * Writes a champ's current tier, or a fixed text once his levels are fully maxed.
 */
#include "game/character/attributes/CharacterInfoTierAttributeView.h"

#include "game/character/CharacterModelInfoData.h"

namespace character {

void CharacterInfoTierAttributeView::SetAttributeData(const Record& record) {
    // Without a record the row keeps the text it had.
    if (!record) return;
    SetAttributeText(record->IsLevelProgressionFullyMaxed() ? "TIER: MAXED OUT"
                                                            : Fill("TIER: {0}", record->GetCurrentTier()));
}

}
