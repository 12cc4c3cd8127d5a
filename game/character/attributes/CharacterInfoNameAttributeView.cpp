#include "game/character/attributes/CharacterInfoNameAttributeView.h"

#include "game/character/CharacterDisplayConfig.h"

namespace character {

void CharacterInfoNameAttributeView::SetAttributeData(const Config& config) {
    SetAttributeText(config && config->display ? config->GetDisplayName(allCapsName).Str() : NotAvailable);
}

}
