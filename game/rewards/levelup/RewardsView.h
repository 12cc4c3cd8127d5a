#pragma once

#include <vector>

#include "engine/tween/TweenSequence.h"
#include "game/rewards/levelup/LevelUpRewardEntity.h"

namespace profile {

/// The cards of a new level's prizes.
class RewardsView {
public:
    Ref<LevelUpRewardEntity> cardTemplate;
    std::shared_ptr<Texture> placeHolder;
    Ref<Rect> container;
    Ref<CanvasGroup> canvasGroup;
    std::string rewardsShown = "Results_Level_Up_Moves";

    void UpdateUI(const std::vector<wallet_and_xp::LevelReward>& levelRewards);
    void ResetForFadeIn();
    /// One card after the other from that time on, which is moved to after the last one.
    void AnimateIn(const TweenSequence& timeline, double& position, const Curve& scaleCurve) const;
    int Count() const { return static_cast<int>(cards_.size()); }

private:
    std::vector<Ref<LevelUpRewardEntity>> cards_;
};

}
