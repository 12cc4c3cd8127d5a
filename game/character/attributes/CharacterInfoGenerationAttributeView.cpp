/*
 * Shows the generation of items that are neither default champs nor passes, with "GEN N/A" when
 * the display block is missing.
 */
#include "game/character/attributes/CharacterInfoGenerationAttributeView.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"

namespace character {

void CharacterInfoGenerationAttributeView::SetAttributeData(const Record& record) {
    bool minted = record && !record->IsDefault();
    // Set anew with each record, so a row hidden for one item comes back for the next that fits.
    Owner().SetActive(minted && !CharacterModelInfo::IsPassType(record->characterType));
    if (minted) SetAttributeData(record->CharacterConfig());
}

void CharacterInfoGenerationAttributeView::SetAttributeData(const Config& config) {
    SetAttributeText(Fill("GEN {0}", config ? ToText(config->GetGeneration()) : NotAvailable));
}

}
