/*
 * Gives the scrap animation its form for a champ, by overriding the steps in which the base
 * handles pictures and shards.
 */
#pragma once

#include "engine/ui/GridLayout.h"
#include "game/inventory/champ/scrap/ScrapAnimationHandler.h"

namespace character {

/// A champ's rewards spread out in a grid.
class ChampScrapAnimationHandler : public ScrapAnimationHandler {
public:
    // Has to be set before the shard steps run, as they use it without a test.
    Ref<GridLayout> shardsGridLayout;
    /// Behind the picture and behind its copy.
    Ref<Image> champBg, champAnimBg;

    void Initialize() override;

protected:
    void SetRewardsHolderVisibility(bool enable) override;
    // The parent and not the picture itself, so that whatever else lies under that parent goes
    // along with it.
    Ref<SceneObject> GetScrapItemImageTransform() const override { return scrapItemImage->Owner().Parent(); }
    Ref<SceneObject> GetScrapItemAnimImageTransform() const override { return scrapItemAnimImage->Owner().Parent(); }
    void InstantiateRewardShardIconsToAnimate() override;
    void StartDisplayShardSizeTween() override;
    TweenSequence GetShardSpacingAnimSequence() override;
    void DisableShardLayouts() override;
};

}
