#pragma once

#include <vector>

#include "engine/app/Global.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace gameContent {

/// How one level of an ad ladder is shown: paths of pictures, which may be empty.
struct UiMetaData {
    Text BannerImageUrl;
    Text WidgetImageUrl;
};
RECORD(UiMetaData, (BannerImageUrl, "bannerImageUrl"), (WidgetImageUrl, "widgetImageUrl"))

struct AdsABTestRewardsDto {
    std::vector<UiMetaData> UiMetaDataList;
};
RECORD(AdsABTestRewardsDto, (UiMetaDataList, "adsUiMetadata"))

/// A place where the player is offered ads, with one ladder of rewards for each variant of a test.
struct AdsPlacementDto {
    std::vector<AdsABTestRewardsDto> AbTestRewards;

    /// Null when there is none.
    const AdsABTestRewardsDto* AbTestRewardsDto(size_t index) const {
        return index < AbTestRewards.size() ? &AbTestRewards[index] : nullptr;
    }

    /// The player's variant, answered by whoever loads the placements.
    static inline Global<Query<int>> AdsABVariantNum;
};
RECORD(AdsPlacementDto, (AbTestRewards, "abTestRewards"))

}
