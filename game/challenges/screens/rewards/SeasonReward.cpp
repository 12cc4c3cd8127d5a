/*
 * Runs the tile of one season milestone, from its rewards to its claim. Initialize stores the
 * milestone, lists its rewards and sets the open, collected or claimable look. A claim goes from
 * CollectReward to the server answer in OnRedeemCallback, through the reward display if it
 * succeeded, and ends in OnRewardCollected. In between, raisedRecord_ holds the user record whose
 * milestone count was raised ahead of the answer, so that a failed claim can lower it again.
 */
#include "game/challenges/screens/rewards/SeasonReward.h"

#include "engine/ui/Widgets.h"
#include "game/challenges/bi/ChallengeBi.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace challenges {

using namespace gameContent;

namespace {

constexpr Color Black{0, 0, 0, 1};

// Both grounds are tappable, since ListRewards takes rewardBgClaimButton from one of them.
Ref<SceneObject> Ground(SceneObject& card, Color color) {
    SceneObject& ground = Stretch(MakeWidget<Rect>("Ground", card)->Owner());
    RoundGround(ground, color);
    MakeTappable(ground);
    return &ground;
}

}

Ref<SeasonReward> SeasonReward::Make(SceneObject& parent) {
    SceneObject& root = Column(parent);
    root.SetActive(false);
    return root.Add<SeasonReward>([&](SeasonReward& tile) {
        tile.canvasGroup = root.Add<CanvasGroup>();
        SceneObject& line = Row(root, {.gap = 6});
        tile.milestoneLevelLabel = Pill(line, "", Tone::Gold(), Small);
        tile.toggleOnIcon = &Icon(line, "grade_filled", 32)->Owner();
        tile.toggleOffIcon = &Icon(line, "grade_empty", 32)->Owner();
        tile.slider = Grow(ProgressBar(line, Tone::Gold(), 12));

        SceneObject& card = Column(root, {.inset = 12});
        tile.regularMilestoneBG = Ground(card, Tone::Card());
        tile.currentMilestoneBG = Ground(card, Tone::Accent());
        tile.m_rewardHolder = &FixSize(Centered(card), {-1, 100});
        // This view stays inactive as the pattern that ListRewards clones into the same holder.
        tile.challengeRewardView = ChallengeRewardView::Make(*tile.m_rewardHolder);
        SceneObject& foot = FixSize(Centered(card), {-1, 112});
        tile.claimButton = Tappable(foot, "CLAIM", Tone::Good());
        tile.tickIcon = &Icon(foot, "tick", 56)->Owner();
    });
}

void SeasonReward::Initialize(const MilestoneData& milestoneData, bool isRedeemed, bool isClaimable,
                              bool isFirstUnredeemed, bool isCurrentMilestone, bool isFirstItem, bool isLastItem,
                              Callback redeemCallback, Callback milestoneUpdateCallback) {
    Owner().name = Fill("Milestone Reward {0}", milestoneData.milestone);
    milestoneData_ = milestoneData;
    redeemCallback_ = std::move(redeemCallback);
    milestoneUpdateCallback_ = std::move(milestoneUpdateCallback);
    milestoneLevelLabel->text = ToText(milestoneData.milestone);
    IsFirstReward = isFirstItem;
    IsLastReward = isLastItem;
    UpdateCurrentMilestone(isCurrentMilestone);
    Owner().SetActive(true);
    ListRewards(isFirstUnredeemed, isCurrentMilestone);

    // The later steps override the earlier ones: the tile starts as open, a redeemed one turns to
    // collected, and a claimable one goes back to empty toggles and slider.
    ShowOpen();
    tickIcon->SetActive(false);
    canvasGroup->alpha = 1;
    if (isRedeemed) {
        milestoneLevelLabel->color = Black;
        ShowCollected();
    }
    SetVisible(claimButton, isClaimable);
    if (isClaimable) ShowOpen();
    if (isLastItem) SetVisible(slider, false);
}

void SeasonReward::ListRewards(bool pulse, bool isCurrentMilestone) {
    // Removes the copies of an earlier call, or they would stand beside the new ones. The pattern
    // is not in this list and survives.
    for (const auto& view : rewardViews)
        if (view) Destroy(Ref(&view->Owner()));
    rewardViews = challengeRewardView->List(m_rewardHolder, milestoneData_.giftbox, milestoneData_.rewardsList, {});
    // A closed gift box has a view too, but it does not count as showing rewards and gets no pulse
    // update.
    bool showsRewards = milestoneData_.giftbox == GiftBoxType::none && !rewardViews.empty();
    if (showsRewards) UpdateRewardViews(pulse);
    rewardBgClaimButton = (showsRewards && isCurrentMilestone ? currentMilestoneBG : regularMilestoneBG)->Get<Button>();
}

void SeasonReward::SetToggles(bool on) {
    SetVisible(toggleOnIcon, on);
    SetVisible(toggleOffIcon, !on);
    if (nudgeIcon) nudgeIcon->Set(on);
}

void SeasonReward::ShowCollected() {
    tickIcon->SetActive(true);
    canvasGroup->alpha = GetMilestoneCompleteAlpha();
    SetToggles(true);
    slider->Set(1);
}

void SeasonReward::ShowOpen() {
    SetToggles(false);
    slider->Set(0);
}

void SeasonReward::UpdateCurrentMilestone(bool isCurrent) {
    currentMilestoneBG->SetActive(isCurrent);
    regularMilestoneBG->SetActive(!isCurrent);
}

void SeasonReward::RedeemedReward() {
    ShowCollected();
    UpdateCurrentMilestone(false);
    milestoneLevelLabel->color = Black;
}

void SeasonReward::UpdateClaimableStatus() {
    SetVisible(claimButton, true);
    SetToggles(false);
}

void SeasonReward::UpdateRewardViewAnimation(const std::string& trigger) {
    for (const auto& view : rewardViews) {
        // Both triggers are cleared first, so that one still waiting cannot play after the new
        // one.
        view->ResetTrigger(TRIGGER_RESET);
        view->ResetTrigger(TRIGGER_PULSE);
        view->TriggerAnimation(trigger);
    }
}

void SeasonReward::CollectReward() {
    // The button is disabled below until the answer is in, so a second tap during a claim stops
    // here.
    if (!claimButton->Owner().ActiveInHierarchy() || !claimButton->interactable) return;
    UpdateRewardViews(false);
    auto seasons = ChallengeFlowCoordinator::Instance();
    // Keeps the very record that is raised, so a failure lowers the same one even if the
    // coordinator has another by then. A count of 4 becomes 5 at once and returns to 4 if the
    // claim fails.
    raisedRecord_ = seasons->currentUserChallengeData;
    if (raisedRecord_) ++raisedRecord_->lastRedeemedMilestone;
    claimButton->interactable = false;
    seasons->ClaimedReward("", 0, 1, QuestTab::MilestoneQuest, milestoneData_.milestone, milestoneData_.rewardsTier,
                           WhileAlive(this, &SeasonReward::OnRedeemCallback));
}

void SeasonReward::OnRedeemCallback(const std::optional<RewardsResultDto>& result) {
    // Takes the result by value, because it may run after this call has returned, when the reward
    // display is done.
    auto finish = WhileAlive(this, [this, result] {
        if (result) ReportItemReward();
        if (auto update = milestoneUpdateCallback_) update();
        OnRewardCollected(result);
    });
    // A failed claim has nothing to display and finishes at once.
    if (!result) return finish();
    rewards::RewardsFlowManager::CollectRewards(milestoneData_.rewardsList, finish, "QUEST\nREWARD");
}

void SeasonReward::ReportItemReward() const {
    // Picks the first NFT that has a nested Reward; without one nothing is reported.
    auto item = std::ranges::find_if(milestoneData_.rewardsList, [](const RewardsList& reward) {
        return reward.dailyRewardType == RewardType::NFT && reward.Reward;
    });
    if (item == milestoneData_.rewardsList.end()) return;
    const QuestList& quests = OrEmpty(ChallengeFlowCoordinator::Instance()->GetAvailableSeasonChallenges());
    ChallengeBi().SendChallengeClaimBi(QuestTab::DailyQuest, FindQuest(quests, ""), &*item);
}

void SeasonReward::OnRewardCollected(const std::optional<RewardsResultDto>& result) {
    // Emptying the field as it is read means that one claim can lower the count just once.
    auto record = std::exchange(raisedRecord_, nullptr);
    if (result) {
        ShowCollected();
        SetVisible(claimButton, false);
    } else {
        if (record) --record->lastRedeemedMilestone;
        claimButton->interactable = true;
    }
    // Runs after success and failure alike, through a copy, so the handler may lead to a new
    // Initialize that replaces it.
    if (auto redeemed = redeemCallback_) redeemed();
}

}
