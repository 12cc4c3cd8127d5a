/*
 * Writes the record's own id after the hash sign, or "#N/A" without a record.
 */
#include "game/character/attributes/CharacterInfoPassIdAttributeView.h"

#include "game/character/CharacterModelInfoData.h"

namespace character {

void CharacterInfoPassIdAttributeView::SetAttributeData(const Record& record) {
    SetAttributeText(Fill("#{0}", record ? ToText(record->id) : NotAvailable));
}

}
