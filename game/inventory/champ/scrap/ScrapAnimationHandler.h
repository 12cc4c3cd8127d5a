#pragma once

#include <vector>

#include "engine/tween/Ease.h"
#include "engine/tween/TweenSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/Namespaces.h"

namespace character {

class ScrapPopup;

/// How a scrapped item breaks up: its picture grows and bursts, the icons of the rewards appear and spread out, and fly
/// to their places in the popup where they are collected. Once for each scrap.
class ScrapAnimationHandler : public Component {
public:
    Ref<ScrapPopup> scrapPopup;
    /// Catches all touches until the icons fly.
    Ref<SceneObject> animationBlockerImage;
    /// The picture in the popup, and the copy of it that grows.
    Ref<Image> scrapItemImage, scrapItemAnimImage;
    Ref<SceneObject> scrapItemImageAnimHolder;
    float scrapItemImageScaleAnimDuration = 1.5f, scrapItemImageScaleDownAnimDuration = 1.5f;
    float scrapItemAnimImageScale = 4;
    Ease scrapItemImageScaleEaseType = Ease::OutSine;
    /// Plays while it is active.
    Ref<SceneObject> scrapParticleEffect;
    float scrapEffectDuration = 0;
    float shardAnimDuration = 1.5f;
    float shardAnimTargetHorizontalSpacing = 40, shardAnimTargetVerticalSpacing = 80, shardsTargetSize = 160;
    Ref<SceneObject> shardAnimationHolder, shardsHolder;
    Ref<SceneObject> rewardCollectionPopup, scrapPopupHolder;
    float shardCollectAnimDuration = 1.5f, shardsFadeInDuration = 1.5f, shardsFadeOutDuration = 1.5f;
    Ref<Image> shardIconTemplate;
    /// Of the popup in which the rewards are collected.
    Ref<SceneObject> scrapRewardHolderRow1, scrapRewardHolderRow2;

    void OnEnabled() override;
    virtual void Initialize();

protected:
    virtual void OnScrapItemImageScaleAnimComplete();
    virtual void SetRewardsHolderVisibility(bool enable);
    virtual Ref<SceneObject> GetScrapItemImageTransform() const { return &scrapItemImage->Owner(); }
    virtual Ref<SceneObject> GetScrapItemAnimImageTransform() const { return &scrapItemAnimImage->Owner(); }
    virtual void InstantiateRewardShardIconsToAnimate() = 0;
    virtual void StartDisplayShardSizeTween() = 0;
    virtual TweenSequence GetShardSpacingAnimSequence() = 0;
    virtual void DisableShardLayouts() = 0;

    /// An icon for each card of the row.
    void AddShardIcons(const Ref<SceneObject>& rewardRow, const Ref<SceneObject>& parent);

    std::vector<Ref<Image>> listOfDisplayShards;
    Ref<CanvasGroup> shardsHolderCanvasGroup;

private:
    void PlayScrapItemImageAnimation();
    Routine PlayScrapParticleFX();
    Routine ScaleDownScrapItemAnimImage();
    void PlayShardsAnimation();
    void OnShardsSpread();
    Routine MoveAnimationShardToRewardShards();
    Routine FadeInAllScrapRewards();
    Routine FadeOutAllDisplayShards();
    std::vector<Ref<SceneObject>> RewardCards() const;
    void DestroyAllDisplayRewardShards();
};

}
