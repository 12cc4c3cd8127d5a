#pragma once

#include "engine/render/Sprite.h"
#include "game/core/data/RewardsList.h"

namespace challenges {

/// The picture of one kind of reward.
struct SeasonRewardTypes {
    gameContent::RewardType rewardType{};
    std::shared_ptr<Sprite> rewardImage;
    Vec2 iconSize{0, 0};

    /// It multiplies what matches bring, for a while.
    bool IsMultiplier() const {
        using enum gameContent::RewardType;
        return rewardType == XPMultiplier || rewardType == VirtualCurrencyMultiplier;
    }
};

}
