#pragma once

#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}
namespace gear {
struct GearModelInfoData;
}

namespace inventory {

/// Until the piece's own picture has come, its category's stands for it.
void ShowGearPicture(const Ref<Image>& image, const character::CharacterModelInfoData& gear);
void ShowGearPicture(const Ref<Image>& image, const gear::GearModelInfoData& gear);

}
