#pragma once

#include "engine/render/SpriteRenderer.h"
#include "game/Namespaces.h"

namespace rewards {

/// One flying icon of a collected reward.
class CollectionReward : public Component {
public:
    /// On a child, which is scaled so that every sprite is equally large.
    Ref<SpriteRenderer> rewardSpriteRenderer;
    float size = 84;

    void SetRewardImage(std::shared_ptr<Sprite> sprite);
};

}
