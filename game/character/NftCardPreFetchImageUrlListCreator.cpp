/*
 * Adds each media file of an item's display block; an item without such a block adds nothing.
 */
#include "game/character/NftCardPreFetchImageUrlListCreator.h"

#include "game/character/CharacterModelInfoData.h"

namespace core {

void NftCardPreFetchImageUrlListCreator::AddImagesOf(const character::CharacterModelInfoData& item) {
    auto config = item.CharacterConfig();
    if (!config) return;
    for (const character::Media& media : config->media) Add(media.file);
}

}
