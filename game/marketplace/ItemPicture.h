#pragma once

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}

namespace marketplace {

/// A champ as on his card, or the icon of a pass.
void ShowItemPicture(const Ref<Image>& image, const character::CharacterModelInfoData& item);

}
