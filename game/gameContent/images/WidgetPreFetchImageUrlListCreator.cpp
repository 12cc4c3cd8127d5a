/*
 * Adds the banner and widget pictures of each level in an ads placement's reward ladder to the
 * images to fetch ahead.
 */
#include "game/gameContent/images/WidgetPreFetchImageUrlListCreator.h"

#include "game/gameContent/data/AdsPlacementDto.h"

namespace core {

void WidgetPreFetchImageUrlListCreator::AddImagesOf(const gameContent::AdsPlacementDto& placement) {
    // Without an assigned variant, the ladder of variant 0 is used.
    int variant = (*gameContent::AdsPlacementDto::AdsABVariantNum)().value_or(0);
    auto* ladder = placement.AbTestRewardsDto(static_cast<size_t>(variant));
    if (!ladder) return;
    for (const gameContent::UiMetaData& level : ladder->UiMetaDataList) {
        AddAsset(level.BannerImageUrl);
        AddAsset(level.WidgetImageUrl);
    }
}

}
