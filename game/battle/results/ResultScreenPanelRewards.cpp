/*
 * Shows what a match has earned and brings it to its places on the screen. UpdateRewards rebuilds
 * currentRewards from the view model; CollectRewards counts those rewards up and sends them
 * flying, and the landing of the XP opens the level-up prizes. Without an XP reward the prizes
 * open at once, and ShowLateLevel covers an XP change that arrives afterwards. Both ways share
 * isLevelUpAsked_, so the prizes aren't asked for twice.
 */
#include "game/battle/bi/BattleBiData.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/rewards/levelup/LevelUpViewModel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace battle {

using gameContent::RewardType;
using profile::LevelUpViewModel;
using Sound = RewardCollectionAudioType;

namespace {

constexpr double COLLECT_REWARDS_WAIT_DURATION = 0.75, BUBBLE_DURATION = 0.05;
constexpr float HomeBtnScaleMultiplier = 0.25f, TierProgressScaleMultiplier = 0.1f;

/// Without an id, the default champ.
character::Item GetCharacterModelInfoData(const Text& characterId) {
    // An id that matches no revealed champ gives null, and UpdateChampPoints then adds nothing.
    for (const character::Item& champ : character::CharacterModelInfo::Instance()->Revealed())
        if (characterId.IsEmpty() ? champ->IsDefault() : champ->characterId == characterId) return champ;
    return nullptr;
}

}

// ---- what was won

void ResultScreenPanelBase::UpdateRewards() {
    // The list is emptied before the old views are destroyed, so a repeated update neither keeps
    // dead entries nor shows a reward twice.
    for (const auto& reward : std::exchange(currentRewards, {}))
        if (reward) Destroy(&reward->Owner());
    if (gameResultViewModel->ResultList() || gameResultViewModel->battleSessionResult) CreateRewardValues();
    // Then it opens in the moment in which the XP lands, and can't come after the player has left.
    if (IsLevelUpDue()) LevelUpViewModel::LoadLevelupIfRequired(*gameResultViewModel->MyXpResponse());
}

/// A match that was called off brings nothing, and what the champ has got last is of the one before.
void ResultScreenPanelBase::CreateRewardValues() {
    if (gameResultViewModel->IsResultOnlyView() || gameResultViewModel->MyResult() == GameResult::ASYNC_CANCELLED)
        return;
    // Points of 1250 after 1200 earn 50. Without oldPoints the whole 1250 counts as earned.
    if (auto xp = gameResultViewModel->MyXpResponse())
        CreateNewReward(
            {static_cast<float>(xp->points - xp->oldPoints.value_or(0)), RewardType::AbsoluteXP, "", Sound::Xp});
    UpdateChampPoints();
    UpdateSeasonPoints();
}

void ResultScreenPanelBase::UpdateChampPoints() {
    // With nobody selected the empty id picks the default champ. What was earned is the difference
    // of two stored values, such as 340 - 300 = 40.
    const character::Item& selected = *character::CharacterDataHandler::SelectedCharacter;
    character::Item champ = GetCharacterModelInfoData(selected ? selected->characterId : Text::None());
    if (!champ) return;
    int64_t earned = champ->xp - champ->previousXp;
    CustomLogger::Log("userXpInfo", Fill("updated xp value {0}", champ->xp));
    CustomLogger::Log("userXpInfo", Fill("previous champ xp {0}", champ->previousXp));
    CustomLogger::Log("userXpInfo", Fill("diff is {0}", earned));
    CreateNewReward({static_cast<float>(earned), RewardType::ChampPoints, "", Sound::Champ});
}

void ResultScreenPanelBase::UpdateSeasonPoints() {
    CreateNewReward({static_cast<float>(BattleBiData::GetSeasonPoints()), RewardType::CPPoints, "", Sound::Xp});
}

void ResultScreenPanelBase::CreateRealCurrencyReward(Decimal amount) {
    CreateNewReward({amount.ToFloat(), RewardType::DepositCurrency, "", Sound::Cash});
}

void ResultScreenPanelBase::CreateVirtualCurrencyReward(
    const std::vector<gameContent::VirtualEntryFee>& virtualRewards) {
    for (const gameContent::VirtualEntryFee& won : virtualRewards)
        CreateNewReward(
            {won.AmountNoDecimal(), RewardType::VirtualCurrency, won.CurrencyType.Str(), Sound::virtualCurrency});
}

void ResultScreenPanelBase::CreateNewReward(const RewardData& rewardData) {
    // The one gate for all rewards: a zero amount, a loss or a missing template leaves the list as
    // it was.
    if (rewardData.RewardAmount <= 0 || !rewardUITemplate) return;
    Ref<RewardUI> item = Clone(rewardUITemplate, rewardParent);
    item->Owner().SetActive(true);
    item->InitializeView(rewardData);
    currentRewards.push_back(item);
}

// ---- its way to its place

void ResultScreenPanelBase::PrepareRewardsForCollection() {
    for (const auto& reward : currentRewards) reward->PrepareForIncrement();
}

Routine ResultScreenPanelBase::CollectRewards() {
    for (const auto& reward : currentRewards) reward->IncrementRewards();
    // The first reward's count is the measure for all. With nothing to show the pause is 1 second,
    // so the whole routine lasts 1.75 seconds.
    co_await Seconds(currentRewards.empty() ? 1 : currentRewards.front()->REWARD_INCREMENT_DURATION);
    AnimateRewardsToDestinations(true);
    co_await Seconds(COLLECT_REWARDS_WAIT_DURATION);
}

void ResultScreenPanelBase::AnimateRewardsToDestinations(bool skipChampPoints) {
    bool hasXp = false;
    for (const auto& reward : currentRewards) {
        if (skipChampPoints && reward->RewardType == RewardType::ChampPoints) continue;
        hasXp |= reward->RewardType == RewardType::AbsoluteXP;
        AnimateIndividualRewardToDestination(reward);
        reward->FadeRewardsAlpha();
    }
    // The XP opens the level-up prizes when it lands. If there is none among the rewards, no
    // landing will do so, and the prizes are opened here; this also holds for an empty list.
    if (!hasXp) ShowLevelUpPopup();
}

// What can't fly counts as landed, or the prizes of a new level would never show.
void ResultScreenPanelBase::AnimateIndividualRewardToDestination(Ref<RewardUI> reward) {
    const auto& selector = rewardAnimDestinationSelector;
    if (!selector) {
        CustomLogger::LogError("rewardAnimDestinationSelector is null!");
        return OnAllOfSingleRewardFinished(reward);
    }
    std::string type(EnumName(reward->RewardType));
    std::string icon = spinner::RewardsConfig::Shared()->GetRewardCollectionAnimTemplate(type, reward->CurrencyType);
    selector->SetRewardCurrencyDestination(reward->uiReward, type, reward->CurrencyType);
    if (icon.empty() || !selector->AnimDestinationEnabled()) return OnAllOfSingleRewardFinished(reward);
    // The first callback answers an arrival, the second the end of the whole flight. Both are
    // bound to the panel's life, as the player may leave while icons are still in the air.
    selector->AnimateToDestination(icon, DetermineRewardReachedDestinationCallback(*reward),
                                   WhileAlive(this, [this, reward] { OnAllOfSingleRewardFinished(reward); }));
}

std::function<void()> ResultScreenPanelBase::DetermineRewardReachedDestinationCallback(const RewardUI&) {
    return WhileAlive(this, [this] { OnSingleRewardAnimReachedDestination(); });
}

void ResultScreenPanelBase::OnSingleRewardAnimReachedDestination() {
    homeBtnBubble_.Play(homeBtnRect, HomeBtnScaleMultiplier, BUBBLE_DURATION, homeBtnRewardAnimCompleteEaseType);
}

void ResultScreenPanelBase::OnSingleChampPointsRewardReachedDestination() {
    tierProgressBubble_.Play(tierProgressRect, TierProgressScaleMultiplier, BUBBLE_DURATION,
                             tierProgressRewardAnimCompleteEaseType);
}

void ResultScreenPanelBase::OnAllOfSingleRewardFinished(Ref<RewardUI> reward) {
    // UpdateRewards may have destroyed the view while its icons were flying.
    if (!reward) return;
    // Sets the count to full, whether the reward flew or was only taken as landed.
    if (reward->uiReward) reward->uiReward->completedRewards = reward->uiReward->amount;
    if (reward->RewardType == RewardType::AbsoluteXP) ShowLevelUpPopup();
}

// ---- a new level

// Only by this match's own change: the stored record may still tell of a level that was collected before.
bool ResultScreenPanelBase::IsLevelUpDue() const {
    // NewGameClick leaves the view model null, and ShowLateLevel may still be polling then.
    auto change = gameResultViewModel ? gameResultViewModel->MyXpResponse() : nullptr;
    return change && LevelUpViewModel::IsLevelUpRequired(*change);
}

void ResultScreenPanelBase::ShowLevelUpPopup() {
    // The exchange is reached only when a level is due. A call that comes before the XP change
    // therefore leaves the flag unset, and ShowLateLevel can still open the prizes.
    if (!IsLevelUpDue() || std::exchange(isLevelUpAsked_, true)) return;
    // A due level implies a session, since MyXpResponse takes the change from it.
    const BattleSession& session = *gameResultViewModel->battleSession;
    Text request = session.matchId, instance = session.gameSessionId, event = gameResultViewModel->BattleId;
    // A story match goes by the story's ids, with one serving as both request and instance.
    // Otherwise the session's ids stand, and the event's own id replaces BattleId where there is
    // an event.
    if (Ref<IStoryMission> story = *ResultNeighbours::Story; story && session.IsStoryMode) {
        request = instance = story->MatchRequestId();
        event = story->EventId();
    } else if (session.battleEvent) {
        event = ToText(session.battleEvent->id);
    }
    LevelUpViewModel::CheckAndShowLevelUpPopup(this, *session.userXpChange, request, instance, event,
                                               WhileAlive(this, &ResultScreenPanelBase::OnLevelPrizesCollected));
}

// The player may be on his way already, or busy with something that the prizes would cover.
Routine ResultScreenPanelBase::ShowLateLevel() {
    // If the prizes were asked for already, the wait goes on for as long as the flag stays set.
    co_await Until([this] { return !isLevelUpAsked_ && IsLevelUpDue(); });
    LevelUpViewModel::LoadLevelupIfRequired(*gameResultViewModel->MyXpResponse());
    co_await Until([this] {
        return PanelManager::CheckAvailability(PanelType::LevelUpPopup) && PanelManager::TopPanel() == type &&
               !LoadingScreen::IsLoadingActive() && !PopUp::IsPopUpShowing() &&
               !rewards::RewardsFlowManager::IsRewardCollectionInProgress() &&
               !(*ResultNeighbours::IsToastShowing)().value_or(false);
    });
    // Checks once more whether a level is due and not yet asked for, as either may have changed
    // during the wait.
    ShowLevelUpPopup();
}

// Standings that come late begin the result anew, but not these prizes.
void ResultScreenPanelBase::OnLevelPrizesCollected() {
    if (!TakesTaps()) return;
    BattleSession& session = *gameResultViewModel->battleSession;
    // The change is edited as a copy and goes back through StoreUserLatestXP, so it isn't altered
    // in place under others who hold it.
    wallet_and_xp::UserXPResponse change = *session.userXpChange;
    change.levelRewardPopupDtos.clear();
    session.StoreUserLatestXP(change);
    OnLevelUpPopUpLoaded();
}

}
