// What a card shows. ChallengeCardActions.cpp has what its buttons do.

#include "game/challenges/screens/cards/ChallengeCardView.h"

#include "engine/ui/Layout.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/QuestProgress.h"
#include "game/challenges/screens/cards/QuestBackground.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"
#include "game/challenges/screens/rewards/RewardLooks.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"

namespace challenges {

using namespace gameContent;

std::shared_ptr<Sprite> ChallengeCardView::GetSprite(RewardType rewardType, const Text& currencyType,
                                                     const Text& lootBoxName) {
    return RewardSprite(rewardType, currencyType, lootBoxName);
}

// Without progress the bar is empty. UpdateProgress treats a value of 1 or more as a finished
// level.
float ChallengeCardView::GetProgressBarValue() const {
    if (!quest.progress) return 0;
    return VisiblePartOf(quest.progress->parameterProgressValue, static_cast<float>(quest.CurrentLevel().parameter));
}

std::string ChallengeCardView::GetPointLabel() const {
    return ProgressText(quest.progress ? quest.progress->parameterProgressValue : 0, quest.CurrentLevel().parameter);
}

// A quest without a challenge key is never an invitation.
bool ChallengeCardView::IsInvitation() const {
    if (!quest.data.challengeKey) return false;
    const Text& task = quest.data.challengeKey->challengeTask;
    return task == ChallengeList::INVITE || task == ChallengeList::INVITE_DEPOSIT_X ||
           task == ChallengeList::INVITE_X_DEPOSIT;
}

// The quest and tab are stored first because all the steps below read them. The click handlers are
// added, not replaced, so a second call would make one tap act twice.
void ChallengeCardView::Initialize(Quest shown, QuestTab tab, bool animateBar) {
    quest = std::move(shown);
    questTab = tab;
    // Undoes the half transparency of SetAllLevelCompleted. It has to precede Refresh, which may
    // apply that look again.
    Owner().GetOrAdd<CanvasGroup>()->alpha = 1;
    Owner().SetActive(true);
    SetVisible(progressParticles, false);
    collectButton->onClick.Add(this, &ChallengeCardView::HandleCollectButtonClicked);
    if (goButton) goButton->onClick.Add(this, &ChallengeCardView::HandleGoButtonClicked);
    IsCardPremium = IsPremiumQuest(quest.data);
    SetVisible(premiumTag, IsCardPremium);
    Refresh(animateBar);
    if (quest.IsAllClaimed()) questBackground->UpdateHeader(false, true);
    SetVisible(progressOverlay, quest.IsAllClaimed());
    SetChallengeCardButtonEnabled(IsChallengeCardClickable());
    // Comes after Refresh has put the reward views into the holder.
    ForceRebuild(rewardHolder);
}

// The order matters: UpdateProgress may hide the reward views that UpdateChallengeData has just
// made, and UpdateCardState has the last word on which button shows.
void ChallengeCardView::Refresh(bool animateBar) {
    UpdateLevelPanel();
    UpdateChallengeData();
    UpdateHeroBtn();
    UpdateProgress(animateBar);
    UpdateCardState();
}

void ChallengeCardView::UpdateLevelPanel() {
    // Shows the level being played: 2 of 5 claimed gives 3/5, and all 5 claimed stays at 5/5.
    // Without progress it is 0/5.
    int level = quest.progress ? std::min(quest.ClaimedLevels() + 1, quest.LevelCount()) : 0;
    levelLabel->text = Fill("{0}/{1}", level, quest.LevelCount());
}

void ChallengeCardView::UpdateChallengeData() {
    titleLabel->text = quest.data.challengeName;
    descriptionLabel->text = GetChallengeDescLabel();
    // The old views go before the list is replaced, or they would remain in the holder next to the
    // new ones.
    for (const auto& view : addedRewardViews_) Destroy(&view->Owner());
    const ChallengeLevelsList& level = quest.CurrentLevel();
    addedRewardViews_ = rewardTemplate->List(rewardHolder, level.giftbox, level.rewardsList, {.most = 2});
}

void ChallengeCardView::UpdateHeroBtn() { SetVisible(heroButton, quest.data.heroChallenge); }

// Sets the bar and its text. An animated bar starts from 0 and fills up to the value, with
// sparkles until it arrives; at value 0 there are none.
void ChallengeCardView::UpdateProgress(bool animate) {
    float value = GetProgressBarValue();
    // Stops an earlier fill, which would otherwise keep writing its own values to the slider.
    filling_.Kill();
    SetVisible(progressParticles, animate && value > 0);
    progressSlider->Set(animate ? 0 : value);
    if (animate)
        filling_ = Tween::To(progressSlider, &Slider::Value, &Slider::Set, value, 1)
                       .OnComplete([particles = progressParticles] { SetVisible(particles, false); });

    // Below 1 the numbers show. A full bar reads as complete while its reward can be claimed, and
    // otherwise the whole quest takes its finished look.
    if (value < 1)
        pointsLabel->text = GetPointLabel();
    else if (quest.IsClaimable())
        pointsLabel->text = MILESTONE_COMPLETED;
    else
        SetAllLevelCompleted();
}

void ChallengeCardView::UpdateCardState() {
    // The go button needs a redirection and a quest with nothing to claim now but levels still to
    // finish. In all other cases the claim button shows, even if it is disabled.
    bool goes = goButton && !quest.IsClaimable() && Redirects() && !quest.IsAllClaimed();
    SetVisible(progressBlock, true);
    collectLabel->text = "CLAIM";
    SetVisible(collectButton, !goes);
    SetVisible(goButton, goes);
    SetInteractable(goButton, goes);
    // A claim still under way keeps the button off, even if the card is redrawn before the answer.
    SetCollectable(quest.IsClaimable() && !UserChallengeUseCase::Instance()->IsBeingClaimed(quest.data.eventName));
    questBackground->UpdateHeader(quest.IsClaimable(), quest.IsAllClaimed());
    if (!quest.IsClaimable()) return;
    ChallengeFlowCoordinator::Instance()->OnRewardClaimActive();
    Owner().SetActive(true);
}

void ChallengeCardView::SetCollectable(bool collectable) {
    collectButton->interactable = collectable;
    Ref<Animator> animator = collectButton->Get<Animator>();
    SetBool(animator, "Normal", collectable);
    SetBool(animator, "Disabled", !collectable);
}

// Gives the card its finished look: half transparent, rewards hidden, and a disabled claim button
// in place of the go button.
void ChallengeCardView::SetAllLevelCompleted() {
    allMilestoneCompleted = true;
    pointsLabel->text = ALL_MILESTONES_COMPLETED;
    FixSize(progressSlider, {450, -1});
    for (const auto& view : addedRewardViews_) SetVisible(view, false);
    Owner().GetOrAdd<CanvasGroup>()->alpha = 0.5f;
    SetVisible(goButton, false);
    SetVisible(collectButton, true);
    SetCollectable(false);
    SetVisible(progressOverlay, true);
}

// Only the hero button's response to taps changes here; UpdateHeroBtn decides whether it is
// visible.
void ChallengeCardView::SetChallengeCardButtonEnabled(bool enable) {
    SetVisible(inviteButton, enable && IsInvitation());
    SetInteractable(heroButton, enable);
}

// Call after Initialize, since the timer is given the quest and tab stored there.
void ChallengeCardView::InitializeTimer() {
    questTimer->Initialize(quest, questTab, WhileAlive(this, &ChallengeCardView::OnAction));
}

// Listeners hear of the new state before the card shows or hides itself.
void ChallengeCardView::OnAction(QuestCardState state) {
    OnQuestStateChange(state);
    UpdateCardUi(state);
}

// An expired card stays only while its reward can be claimed. isOver_ remembers this for
// ShowNextLevel, which checks again after a claim.
void ChallengeCardView::UpdateCardUi(QuestCardState state) {
    isOver_ = state == QuestCardState::ExpiredState;
    Owner().SetActive(isOver_ ? quest.IsClaimable() : state != QuestCardState::YetToDisplay);
    SetVisible(disabledOverlay, state == QuestCardState::DisabledState);
}

// Afterwards the claim button does nothing and state changes reach no listener, though OnAction
// still updates the card.
void ChallengeCardView::Reset() {
    OnQuestStateChange = {};
    collectButton->onClick = {};
}

}
