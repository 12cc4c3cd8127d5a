#pragma once

#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

/// How a shop item is shown: paths of pictures, which may be empty.
struct UIMetaData {
    Text ImageUrl;
    Text NewBannerImageUrl;
    Text BannerImageUrl;
    Text Popup_Bg;
};
RECORD(UIMetaData, (ImageUrl, "imageUrl"), (NewBannerImageUrl, "newBannerImageUrl"), (BannerImageUrl, "bannerImageUrl"),
       (Popup_Bg, "popup_bg"))

struct ShopItemDto {
    /// Only the first one counts.
    std::vector<UIMetaData> UiMetaDataList;

    /// Null when there is none.
    const UIMetaData* UiMetaData() const { return UiMetaDataList.empty() ? nullptr : &UiMetaDataList.front(); }
};
RECORD(ShopItemDto, (UiMetaDataList, "uiMetaData"))

}
