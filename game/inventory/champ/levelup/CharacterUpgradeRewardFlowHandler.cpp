/*
 * Turns the rewards of a champ's new grade into a run of pages. Initialize sorts them into lists,
 * adds the gear slots the grade opens and, after a delay, starts CollectRewards, which takes one
 * page's worth off the first list that isn't empty. Hiding a page calls CollectRewards again, so
 * the lists shrink until the last page, where a tap ends the flow. Rewards with no page of their
 * own wait in otherRewards_ for the completion callback.
 */
#include "game/inventory/champ/levelup/CharacterUpgradeRewardFlowHandler.h"

#include "game/challenges/toast/ToastManager.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gear/GearUtility.h"
#include "game/rewards/RewardHelper.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/LobbyHooks.h"

namespace character {

using gameContent::RewardsList;
using gameContent::RewardType;
using rewards::RewardHelper;

namespace {

/// The first so many, taken out of the list.
gameContent::Costs TakeFirst(gameContent::Costs& list, size_t most) {
    // The count is capped at the list's size, or the iterator would run past its end: of four gear
    // slots at three a page, the first call takes three and the second takes one.
    auto end = list.begin() + long(std::min(most, list.size()));
    gameContent::Costs first(list.begin(), end);
    list.erase(list.begin(), end);
    return first;
}

}

void CharacterUpgradeRewardFlowHandler::Initialize(const Item& champ, const Costs& rewards,
                                                   CharacterUpgradeInfo::OnRewardsLeft onRewardCollectedAction) {
    champ_ = champ;
    onComplete_ = std::move(onRewardCollectedAction);
    gradeText->text = Fill(gradeText->text, champ->GetCurrentGrade(false));
    SetVisible(seeRewardsButton, false);
    SetVisible(continueButton, false);
    seeRewardsButton->onClick.Add(this, &CharacterUpgradeRewardFlowHandler::EndFlow);
    continueButton->onClick.Add(this, &CharacterUpgradeRewardFlowHandler::EndFlow);
    tappableBgButton->onClick.Add(this, &CharacterUpgradeRewardFlowHandler::OnBackgroundTapped);
    characterGradesInfo->Initialize(champ, false, gradeInitializeDelay);
    Sort(rewards);
    AddGearSlotRewards();
    SetButtonsInteractable(false);
    StartRoutine(CollectRewardsAsync());
}

void CharacterUpgradeRewardFlowHandler::Sort(const Costs& rewards) {
    for (const RewardsList& reward : rewards) {
        if (RewardHelper::Is(reward, RewardType::StatPointAttribute))
            champStatRewards_.push_back(reward);
        else if (RewardHelper::Is(reward, RewardType::Slots))
            recruitSlotRewards_.push_back(reward);
        else
            otherRewards_.push_back(reward);
    }
}

/// The champ has his new grade already.
void CharacterUpgradeRewardFlowHandler::AddGearSlotRewards() {
    for (const std::string& subType : GameConfigManager::GetGearLockList(*champ_, true)) {
        auto slot = ParseEnum<gear::GearSubType>(subType);
        if (!slot) continue;
        // Name holds the gear category, from which GearSlotUnlockReward finds its icon, and
        // DisplayName the slot itself, which GearSlotUnlockPage writes out.
        gearSlotRewards_.push_back({.Name = EnumName(gear::GearUtility::ConvertToGearCategory(*slot)),
                                    .DisplayName = EnumName(*slot),
                                    .rewardType = RewardType::GearSlot});
        (*launchpad::LobbyHooks::OnNudgeTriggerValue)("GEAR_SLOT_UNLOCK", 1);
    }
}

Routine CharacterUpgradeRewardFlowHandler::CollectRewardsAsync() {
    // The grades start after 1.75 and the pages after 2.75, so the grade has a second to itself.
    co_await Seconds(RewardsInitializeDelay);
    CollectRewards();
}

void CharacterUpgradeRewardFlowHandler::CollectRewards() {
    if (!champStatRewards_.empty())
        ShowPage(marqueeChampStatsRewardPageTemplate, std::exchange(champStatRewards_, {}));
    else if (!gearSlotRewards_.empty())
        ShowPage(marqueeGearSlotUnlockRewardPageTemplate, TakeFirst(gearSlotRewards_, maxGearSlotPerRewardPage));
    else if (!recruitSlotRewards_.empty())
        ShowPage(marqueeRecruitSlotRewardPageTemplate, TakeFirst(recruitSlotRewards_, maxRecruitSlotPerRewardPage));
    else
        SetButtonsInteractable(true);
    // Asked after the page's entries have left their list, so it tells whether another page
    // follows this one. The last one gets no timer and stays until the player taps.
    isLastPage_ = !HasPages();
    if (!isLastPage_) return StartRoutine(autoScrollRoutine_, AutoScrollTap());
    SetVisible(otherRewards_.empty() ? continueButton : seeRewardsButton, true);
}

void CharacterUpgradeRewardFlowHandler::ShowPage(const Ref<rewards::MarqueeRewardPage>& page, const Costs& entries) {
    // With no template the entries, already out of their list, are dropped and the next page is
    // tried; the lists only shrink, so this comes to an end.
    if (!page) return CollectRewards();
    currentRewardPage_ = Clone(page, rewardsHolder);
    currentRewardPage_->Owner().SetActive(true);
    currentRewardPage_->Initialize(entries, WhileAlive(this, [this] { SetButtonsInteractable(true); }),
                                   WhileAlive(this, &CharacterUpgradeRewardFlowHandler::CollectRewards));
}

Routine CharacterUpgradeRewardFlowHandler::AutoScrollTap() {
    co_await Seconds(autoScrollTime);
    // Goes the same way as a real tap. The timer is only started when more pages follow, so it
    // turns the page and doesn't end the flow.
    tappableBgButton->onClick();
}

// ---- taps

void CharacterUpgradeRewardFlowHandler::OnBackgroundTapped() { isLastPage_ ? EndFlow() : OnScreenTap(); }

void CharacterUpgradeRewardFlowHandler::OnScreenTap() {
    TakeTap();
    if (currentRewardPage_) currentRewardPage_->HidePage();
}

void CharacterUpgradeRewardFlowHandler::EndFlow() {
    TakeTap();
    Destroy(&Owner());
    // The callback is swapped for null before it runs, so it can't be called twice.
    if (onComplete_) std::exchange(onComplete_, nullptr)(otherRewards_);
}

// Stopping the timer and locking the buttons together keep one page from being turned twice, by a
// tap and by the clock.
void CharacterUpgradeRewardFlowHandler::TakeTap() {
    autoScrollRoutine_.Stop();
    challenges::ToastManager::Instance()->uiTrigger = true;
    SetButtonsInteractable(false);
}

void CharacterUpgradeRewardFlowHandler::SetButtonsInteractable(bool interactable) {
    for (const Ref<Button>& button : {seeRewardsButton, continueButton, tappableBgButton})
        SetInteractable(button, interactable);
}

}
