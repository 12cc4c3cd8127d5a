/*
 * An index of -1 gives "Updating..." in place of a number, and a missing display block gives
 * "#N/A".
 */
#include "game/character/attributes/CharacterInfoNftIdAttributeView.h"

#include "game/character/CharacterDisplayConfig.h"

namespace character {

void CharacterInfoNftIdAttributeView::SetAttributeData(const Config& config) {
    if (config && config->nftIndex == -1) return SetAttributeText("Updating...");
    SetAttributeText(Fill("#{0}", config ? ToText(config->nftIndex) : NotAvailable));
}

}
