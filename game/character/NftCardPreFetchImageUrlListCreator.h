/*
 * Teaches the general maker of prefetch lists which images belong to an item, through one
 * override.
 */
#pragma once

#include "game/core/images/IPreFetchImageUrlListCreator.h"

namespace character {
struct CharacterModelInfoData;
}

namespace core {

class NftCardPreFetchImageUrlListCreator : public IPreFetchImageUrlListCreator<character::CharacterModelInfoData> {
protected:
    void AddImagesOf(const character::CharacterModelInfoData& item) override;
};

}
