/*
 * Shows a reward's sprite at a uniform size, whatever its resolution.
 */
#include "game/rewards/collection/CollectionReward.h"

namespace rewards {

void CollectionReward::SetRewardImage(std::shared_ptr<Sprite> sprite) {
    constexpr float PixelsPerUnit = 100;
    // The longer side becomes `size` units: 168 by 84 pixels give 84 * 100 / 168 = 50.
    if (sprite)
        rewardSpriteRenderer->Place().SetLocalScale(size * PixelsPerUnit /
                                                    std::max({sprite->size.x, sprite->size.y, 1.0f}));
    rewardSpriteRenderer->sprite = std::move(sprite);
}

}
