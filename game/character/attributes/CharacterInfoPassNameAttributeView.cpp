/*
 * Tells passes apart by the type "MINT_PASS"; other types read as gear passes, and null keeps the
 * old text.
 */
#include "game/character/attributes/CharacterInfoPassNameAttributeView.h"

#include "game/character/CharacterModelInfoData.h"

namespace character {

void CharacterInfoPassNameAttributeView::SetAttributeData(const Record& record) {
    if (record) SetAttributeText(record->characterType == "MINT_PASS" ? "CHAMP RECRUIT PASS" : "GEAR RECRUIT PASS");
}

}
