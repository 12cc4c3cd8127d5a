#pragma once

#include "engine/ui/Slider.h"
#include "game/challenges/screens/cards/QuestBackground.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"
#include "game/challenges/toast/QuestToastData.h"

namespace challenges {

/// A toast's reward is a cell like those of the quest screens.
using ToastRewardView = ChallengeRewardView;

/// What a toast shows of one quest.
class ToastCardView : public Component {
public:
    static constexpr const char* ALL_MILESTONES_COMPLETED = "ALL MILESTONES COMPLETE";
    static constexpr const char* MILESTONE_COMPLETED = "COMPLETE";
    static constexpr float Height = 176;

    static inline Global<Event<>> startShieldAnim;

    Ref<QuestBackground> questBackground;
    Ref<Label> challengeTitleLabel, challengeDescLabel, pointsLabel;
    Ref<Slider> progressSlider;
    Ref<SceneObject> progressBarOverlay, challengeProgressView, premiumLabel, rewardHolder, progressBarParticles,
        flyFromTransform;
    Ref<ToastRewardView> toastRewardView;
    Ref<RewardAnimDestinationSelector> RewardAnimSelector;

    /// An inactive card that fills its parent, with the `QuestToast` that brings it down from above.
    static Ref<ToastCardView> Make(SceneObject& parent);

    void Initialize(const QuestToastData& entry);
    void UpdateChallengeData(const QuestToastData& entry);
    void UpdateCardState();
    void UpdateProgress(float delay, bool animate, std::function<void()> onComplete);
    float GetProgressBarValue() const;
    std::string GetPointLabel() const;
    std::string GetChallengeDescLabel() const { return quest_.Description(); }
    bool GetCollectRewardStatus() const { return quest_.IsClaimable(); }
    void ChallengeCompleted();

    void RewardDisplayText(bool show);
    void SetAllLevelCompleted();
    /// The cell's icons fly to their counter.
    void PlayShieldCoinAnimation(const ToastRewardView& cell);
    void OnPlayShieldAnimationCompleted();

private:
    Quest quest_;
    std::vector<Ref<ToastRewardView>> addedRewardViews_;
};

}
