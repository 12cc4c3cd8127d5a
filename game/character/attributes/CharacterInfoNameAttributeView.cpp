/*
 * Shows the champ's name stripped of tags, or "N/A" when the display block or its display part is
 * missing.
 */
#include "game/character/attributes/CharacterInfoNameAttributeView.h"

#include "game/character/CharacterDisplayConfig.h"

namespace character {

/// The champ may be another player's.
void CharacterInfoNameAttributeView::SetAttributeData(const Config& config) {
    SetAttributeText(config && config->display ? StripTags(config->GetDisplayName(allCapsName)) : NotAvailable);
}

}
