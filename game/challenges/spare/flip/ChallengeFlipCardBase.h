/*
 * Defines the common parts of the flip cards and the contract by which a controller chains them:
 * an animated Show or Hide calls back once its fade has arrived, and that call can start the next
 * one.
 */
#pragma once

#include <functional>

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "game/challenges/data/UserChallengesResponseData.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"

namespace challenges {

/// A small summary that takes turns with others on one spot.
class ChallengeFlipCardBase : public Component {
public:
    using Callback = std::function<void()>;

    // The type is qualified because the member bears the same name and would hide it inside the
    // class.
    Ref<engine::CanvasGroup> CanvasGroup;
    Ref<Label> Title, progressLabel, TimerLabel;
    Ref<SceneObject> TimerLabelRoot, RewardsRoot;
    Ref<Slider> progressSlider;
    // Also the length of the fade out.
    float ShowTweenDuration = 0.5f;

    /// The record may be null.
    virtual void PrepareShow(const UserChallengeDetailsDto* challengeData);
    // The qualified call stays in the base and passes over a subclass's own one-argument version;
    // the template goes unused here.
    virtual void PrepareShow(const Ref<ChallengeRewardView>&, const UserChallengeDetailsDto* challengeData) {
        ChallengeFlipCardBase::PrepareShow(challengeData);
    }
    // Only a fade calls back.
    virtual void Show(bool animate, Callback OnShowTweenComplete = nullptr, float delay = 0);
    virtual void Hide(bool animate, Callback OnHideTweenComplete = nullptr, float delay = 0);
    void StopFlip();
    void ResetRewards();
    void ShowRewards(const Ref<ChallengeRewardView>& rewardView, gameContent::GiftBoxType giftbox,
                     const std::vector<gameContent::RewardsList>& rewards);

private:
    void FadeTo(float alpha, TweenHandle& tween, bool animate, Callback onComplete, float delay);

    TweenHandle showTween_, hideTween_;
};

}
