/*
 * Writes how many recruit slots a champ has used out of his maximum, and switches the whole row
 * off where there is nothing to count.
 */
#include "game/character/attributes/CharacterInfoRecruitSlotsAttributeView.h"

#include "game/character/CharacterModelInfoData.h"

namespace character {

void CharacterInfoRecruitSlotsAttributeView::SetAttributeData(const Record& record) {
    bool recruits = record && !record->IsDefault();
    Owner().SetActive(recruits);
    if (!recruits) return;
    // A maximum below 1 gives the placeholder; 1 used of 4 gives "1/4".
    std::string value = record->maxSlotsCount < 1
                            ? NotAvailable
                            : Fill("{0}/{1}", record->GetUsedRecruitSlotsCount(), record->maxSlotsCount);
    SetAttributeText(onlyRecruitValueRequired ? value : "RECRUITS: " + value);
}

}
