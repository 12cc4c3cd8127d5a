#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "game/rewards/collection/RewardCollector.h"
#include "game/rewards/flight/FlyIcons.h"
#include "game/rewards/flight/IconMotion.h"
#include "game/ui/effects/RenderTextureHelper.h"

namespace rewards {

/// Lets the icons of rewards burst out of a popup's collect button and fly to their counters. They fly in a rig with a
/// camera of its own, which lasts for one press. Templates are named by their addresses.
///
///     manager->Initialize();
///     manager->SetupRewardCollection("VirtualCurrency", "COINS");    // these two for each reward
///     manager->AnimateRewards(nullptr, close);
class RewardCollectionManager : public Component, public IconMotion {
public:
    Ref<Rect> collectButton;
    /// Over the whole screen; shows the rig.
    Ref<RawImage> renderImage;
    std::string spawnEffectTemplate, destinationEffectTemplate;
    float spawnEffectDuration = 1, destinationEffectDuration = 1;
    AudioClips destinationAudioClips;
    float pitchVariance = 0.05f, volumeVariance = 0.1f;
    /// With a `CollectionReward`.
    std::string rewardTemplate;
    int amountOfRewardToInstantiate = 5;
    float spawnRadius = 100;
    float spawnRandomDurationMin = 0.25f, spawnRandomDurationMax = 0.5f;
    float destinationDurationMin = 0.25f, destinationDurationMax = 0.5f;
    /// With a `RenderTextureHelper` and a `RewardCollector`.
    std::string rewardRendererTemplate;
    /// After the last icon.
    float endWaitDuration = 0.5f;

    RewardCollectionManager() { fadeTowardsDestination = true; }

    void Initialize();
    void SetupRewardCollection(const Text& rewardType, const Text& currencyType);
    /// For the seasonal currency, which flies as what this image shows now.
    void SetupRewardCollection(const Text& rewardType, const Text& currencyType, Ref<Image> icon);
    /// Runs that are started together go on side by side, and one end is reported after all of them. A run without a
    /// destination has no icons. Without an icon template nothing happens and nobody is called.
    void AnimateRewards(std::function<void()> onSingleRewardFinished, std::function<void()> onAllRewardsFinished);

    void OnDestroyed() override { DestroyRig(); }

private:
    Routine Animate(Ref<SceneObject> destination, std::function<void()> onSingleRewardFinished);
    Ref<SceneObject> Burst(int index, Ref<SceneObject> destination, std::function<void()> onSingleRewardFinished);
    void Fly(Ref<SceneObject> icon, Ref<SceneObject> destination);
    Vec3 SpawnPoint() const;
    void ShowEffect(const std::string& effectTemplate, Ref<SceneObject> destination, float seconds);
    void SingleRewardCollectionFinished(const std::function<void()>& onSingleRewardFinished);
    void EndWhenNoneFlies(float wait);
    void OnAllRewardCollected();
    void DestroyRig();

    std::shared_ptr<Sprite> rewardIcon;
    Ref<RenderTextureHelper> rewardRenderer;
    Ref<RewardCollector> rewardCollector;
    Ref<SceneObject> parent;
    /// Of all runs.
    int iconsInTheAir_ = 0;
    std::function<void()> onAllRewardsFinished_;
    Running ending_;
};

}
