/*
 * Prepares a small card and fades it in or out. PrepareShow empties it and makes it transparent,
 * ShowRewards may then fill it, and Show and Hide both run through FadeTo, which either sets the
 * end state at once or tweens to it. The two directions keep separate tween handles, and StopFlip
 * kills both.
 */
#include "game/challenges/spare/flip/ChallengeFlipCardBase.h"

#include "engine/ui/Layout.h"
#include "game/ui/OptionalParts.h"

namespace challenges {

void ChallengeFlipCardBase::PrepareShow(const UserChallengeDetailsDto* challengeData) {
    ResetRewards();
    CanvasGroup->alpha = 0;
    Title->text = challengeData ? challengeData->challengeName.Str() : "";
    // A target of 0 or less gives an empty bar without asking for NormalizedProgress.
    progressSlider->Set(challengeData && challengeData->parameter > 0 ? challengeData->NormalizedProgress() : 0);
}

void ChallengeFlipCardBase::ResetRewards() {
    SetVisible(TimerLabelRoot, false);
    DestroyChildren(RewardsRoot);
}

void ChallengeFlipCardBase::ShowRewards(const Ref<ChallengeRewardView>& rewardView, gameContent::GiftBoxType giftbox,
                                        const std::vector<gameContent::RewardsList>& rewards) {
    rewardView->List(RewardsRoot, giftbox, rewards, {.showDurationInFooter = true, .enlargesSingle = true});
    ForceRebuild(RewardsRoot);
}

void ChallengeFlipCardBase::Show(bool animate, Callback OnShowTweenComplete, float delay) {
    // Touches are taken from the moment of the call, even before the delay is over, whereas Hide
    // lets go of them only on arrival.
    CanvasGroup->blocksTouches = true;
    FadeTo(1, showTween_, animate, std::move(OnShowTweenComplete), delay);
}

void ChallengeFlipCardBase::Hide(bool animate, Callback OnHideTweenComplete, float delay) {
    FadeTo(0, hideTween_, animate, std::move(OnHideTweenComplete), delay);
}

/// A card that isn't seen lets touches through to the one that is.
void ChallengeFlipCardBase::FadeTo(float alpha, TweenHandle& tween, bool animate, Callback onComplete, float delay) {
    auto arrive = [this, alpha] {
        CanvasGroup->alpha = alpha;
        CanvasGroup->blocksTouches = alpha > 0;
    };
    // Setting the end state at once ignores the delay, calls nobody back and leaves a running fade
    // alone, so that has to be killed first.
    if (!animate) return arrive();
    tween = Tween::Fade(CanvasGroup, alpha, ShowTweenDuration)
                .Delay(delay)
                .OnComplete(WhileAlive(this, [arrive, onComplete] {
                    arrive();
                    if (onComplete) onComplete();
                }));
}

void ChallengeFlipCardBase::StopFlip() {
    showTween_.Kill();
    hideTween_.Kill();
}

}
