#pragma once

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "game/challenges/data/ChallengeCalls.h"
#include "game/challenges/screens/cards/QuestTimer.h"

namespace ui {
class RewardAnimDestinationSelector;
}

namespace challenges {

class ChallengeHeroPopup;
class ChallengeRewardView;
class QuestBackground;

/// One quest: its current level with progress and rewards, and a button that claims it or leads to where it is played.
class ChallengeCardView : public Component {
public:
    static constexpr const char* ALL_MILESTONES_COMPLETED = "ALL MILESTONES COMPLETE";
    static constexpr const char* MILESTONE_COMPLETED = "COMPLETE";

    /// Season points are on their way from some card.
    static inline Global<Event<>> startShieldAnim;

    Ref<Label> levelLabel, titleLabel, descriptionLabel, pointsLabel, collectLabel;
    Ref<Button> heroButton, collectButton, inviteButton;
    /// May be absent.
    Ref<Button> goButton;
    Ref<Slider> progressSlider;
    Ref<SceneObject> progressOverlay, progressBlock, progressParticles, premiumTag, rewardHolder, flyFrom,
        disabledOverlay;
    Ref<ChallengeRewardView> rewardTemplate;
    Ref<ChallengeHeroPopup> heroPopup;
    Ref<RewardAnimDestinationSelector> rewardAnimDestinationSelector;
    Ref<QuestBackground> questBackground;
    Ref<QuestTimer> questTimer;
    /// The timer's colour follows a claim.
    bool isSelfTimerRunning = false;

    Quest quest;
    QuestTab questTab{};
    bool IsCardPremium = false, allMilestoneCompleted = false;
    /// Its place on the page, for scrolling to it.
    int cardIndexInUI = 0;
    Event<QuestCardState> OnQuestStateChange;
    Event<> cardClaimBtnClicked;

    /// Inactive until it is initialised. Icons that fly from it are children of `sky`.
    static Ref<ChallengeCardView> Make(SceneObject& parent, SceneObject& sky, const Ref<ChallengeHeroPopup>& heroPopup);
    static std::shared_ptr<Sprite> GetSprite(gameContent::RewardType rewardType, const Text& currencyType,
                                             const Text& lootBoxName = {});

    /// Once for each card.
    void Initialize(Quest shown, QuestTab tab, bool animateBar);
    void InitializeTimer();
    void OnAction(QuestCardState state);
    void UpdateCardUi(QuestCardState state);
    void Reset();

    bool GetCollectRewardStatus() const { return quest.IsClaimable(); }
    float GetProgressBarValue() const;
    std::string GetPointLabel() const;
    std::string GetChallengeDescLabel() const { return quest.Description(); }
    int64_t GetQuestStartTime() const { return quest.StartTime(); }
    int64_t GetQuestVisibleTime() const { return quest.VisibleTime(); }
    int64_t GetQuestEndTime() const { return quest.EndTime(); }
    bool IsChallengeCardClickable() const { return Redirects() || IsInvitation(); }

    // The buttons.
    void HandleCollectButtonClicked();
    void HandleGoButtonClicked();
    void OpenHeroPopup();
    void ShareApp();
    void SwitchToChallengeRedirectionPage(gameContent::ChallengeRedirection redirection);

private:
    bool Redirects() const { return quest.data.challengeRedirection != "None"; }
    bool IsInvitation() const;

    void Refresh(bool animateBar);
    void UpdateLevelPanel();
    void UpdateChallengeData();
    void UpdateHeroBtn();
    void UpdateProgress(bool animate);
    void UpdateCardState();
    void SetAllLevelCompleted();
    void SetChallengeCardButtonEnabled(bool enable);
    void SetCollectable(bool collectable);

    void ShowBattlePassPopup();
    void CollectReward();
    void OnRedeemCallback(const std::optional<RewardsResultDto>& rewardsResult);
    void CollectRewardViews();
    void PlayShieldCoinAnimation(const ChallengeRewardView& view);
    void OnRewardCollectAnimFinished();
    void ShowNextLevel();

    std::vector<Ref<ChallengeRewardView>> addedRewardViews_;
    size_t rewardsFinishedCollecting_ = 0;
    /// Its time is up: it stays only while a reward waits.
    bool isOver_ = false;
    TweenHandle filling_;
};

}
