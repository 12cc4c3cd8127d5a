#pragma once

#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/data/RewardsList.h"
#include "game/rewards/flight/UI_Reward.h"

namespace battle {

ENUM(RewardCollectionAudioType, Xp, Champ, Cash, Ticket, virtualCurrency)

/// One thing that a match has brought.
struct RewardData {
    float RewardAmount = 0;
    gameContent::RewardType RewardType{};
    /// Empty for what is no currency of the game's own.
    std::string CurrencyType;
    RewardCollectionAudioType AudioType{};
};

/// Shows one reward, counts it up from 0 and pales once its icons have left.
class RewardUI : public Component, public IRewardCard {
public:
    gameContent::RewardType RewardType{};
    std::string CurrencyType;
    RewardCollectionAudioType audioType{};
    float rewardTotal = 0;

    Ref<Image> rewardBG, rewardTypeIcon;
    Ref<Label> rewardAmount;
    // These may be absent.
    Ref<Label> rewardName;
    Ref<SceneObject> rewardsUI, noRewardsUI;
    std::shared_ptr<AudioClip> defaultSfx, XpAudioClip, ChampAudioClip;

    float rewardBGFadeAlpha = 0.7f, rewardAmountFadeAlpha = 0.5f;
    float delayDurationBeforeFade = 0.1f, fadeDuration = 0.5f;
    float REWARD_INCREMENT_DURATION = 1;
    /// On the same object.
    Ref<UI_Reward> uiReward;

    void InitializeView(const RewardData& rewardData);
    void InitializeNoRewards();
    void Setup();
    /// "12", "2.50"
    void SetRewardAmount(float amount);
    void PrepareForIncrement() { SetRewardAmount(0); }
    void IncrementRewards();
    void FadeRewardsAlpha() { StartRoutine(FadeRewardsAlphaRoutine(delayDurationBeforeFade)); }
    Routine FadeRewardsAlphaRoutine(float delayDuration);
    void playAudio() override;
    /// The part of the amount whose icons haven't landed yet.
    float AmountUnderWay() const;

    void OnDisabled() override { counting_.Complete(); }

private:
    Ref<AudioSource> Am;
    TweenHandle counting_;
};

}
