#pragma once

#include <vector>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "game/core/data/RewardsList.h"

namespace gameContent {

/// How one level of an ad ladder is shown. The paths of pictures may be empty.
struct UiMetaData {
    Text Title;
    Text WidgetImageUrl;
    Text BannerImageUrl;
    Text CtaText;
};
RECORD(UiMetaData, (Title, "title"), (WidgetImageUrl, "widgetImageUrl"), (BannerImageUrl, "bannerImageUrl"),
       (CtaText, "ctaText"))

/// A ladder of ads with growing rewards, from level 0.
struct AdsABTestRewardsDto {
    std::vector<std::vector<Reward>> Rewards;
    std::vector<gameContent::UiMetaData> UiMetaDataList;
    std::optional<int64_t> LadderResetTime;
    /// Set by whoever picks the ladder.
    Text PlacementId;

    // Null past the last level.
    const gameContent::UiMetaData* UiMetaData(size_t index) const {
        return index < UiMetaDataList.size() ? &UiMetaDataList[index] : nullptr;
    }
    const std::vector<Reward>* RewardsForLevel(size_t level) const {
        return level < Rewards.size() ? &Rewards[level] : nullptr;
    }
};
RECORD(AdsABTestRewardsDto, (Rewards, "rewards"), (UiMetaDataList, "adsUiMetadata"),
       (LadderResetTime, "ladderResetTime"))

/// A place where the player is offered ads, with one ladder of rewards for each variant of a test.
struct AdsPlacementDto {
    int64_t Id = 0;
    Text AppId;
    Text PlacementId;
    Text AdsType;
    std::vector<Reward> Rewards;
    Text JsonLogicFilters;
    std::vector<AdsABTestRewardsDto> AbTestRewards;

    /// Null when there is none.
    const AdsABTestRewardsDto* AbTestRewardsDto(size_t index) const {
        return index < AbTestRewards.size() ? &AbTestRewards[index] : nullptr;
    }

    /// The player's variant, answered by whoever loads the placements.
    static inline Global<Query<int>> AdsABVariantNum;
};
RECORD(AdsPlacementDto, (Id, "id"), (AppId, "appId"), (PlacementId, "placementId"), (AdsType, "adsType"),
       (Rewards, "rewards"), (JsonLogicFilters, "jsonLogicFilters"), (AbTestRewards, "abTestRewards"))

}
