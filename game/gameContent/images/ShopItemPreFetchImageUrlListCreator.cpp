/*
 * Adds a shop item's pictures to the images to fetch ahead: its main image, both banners and the
 * popup background.
 */
#include "game/gameContent/images/ShopItemPreFetchImageUrlListCreator.h"

#include "game/gameContent/data/ShopItemDto.h"

namespace core {

void ShopItemPreFetchImageUrlListCreator::AddImagesOf(const gameContent::ShopItemDto& item) {
    const gameContent::UIMetaData* display = item.UiMetaData();
    // An item without display data adds nothing.
    if (!display) return;
    AddAsset(display->ImageUrl);
    AddAsset(display->NewBannerImageUrl);
    AddAsset(display->BannerImageUrl);
    AddAsset(display->Popup_Bg);
}

}
