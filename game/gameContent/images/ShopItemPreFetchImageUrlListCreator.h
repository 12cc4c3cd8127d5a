/*
 * Plugs shop items into the generic prefetch list through one override that picks an item's
 * pictures.
 */
#pragma once

#include "game/core/images/IPreFetchImageUrlListCreator.h"

namespace gameContent {
struct ShopItemDto;
}

namespace core {

class ShopItemPreFetchImageUrlListCreator : public IPreFetchImageUrlListCreator<gameContent::ShopItemDto> {
protected:
    void AddImagesOf(const gameContent::ShopItemDto& item) override;
};

}
