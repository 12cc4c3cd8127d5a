// What the buttons of a `ChallengeCardView` do.

#include "engine/routine/Calls.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/challenges/bi/ChallengeBi.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/ChallengeLobbyPanel.h"
#include "game/challenges/screens/QuestHooks.h"
#include "game/challenges/screens/cards/ChallengeCardView.h"
#include "game/challenges/screens/cards/QuestLists.h"
#include "game/challenges/screens/popups/ChallengeHeroPopup.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"
#include "game/common/logging/LogUtil.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/DeeplinkHooks.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "game/wallet_and_xp/data/ShardType.h"

namespace challenges {

using namespace gameContent;
using launchpad::NewNotificationId;

namespace {

// Tabs other than these three have no badge, and ShowBattlePassPopup then sends no notification
// for them.
std::optional<NewNotificationId> BadgeOf(QuestTab tab) {
    if (tab == QuestTab::KickOffQuest) return NewNotificationId::KICKOFF_QUESTS;
    if (tab == QuestTab::DailyQuest) return NewNotificationId::DAILY_QUESTS;
    if (tab == QuestTab::SeasonalQuest) return NewNotificationId::SEASONAL_QUESTS;
    return std::nullopt;
}

/// Null where it leads nowhere.
const char* DeeplinkOf(const Text& redirection) {
    // A text that matches none of the three values compared here ends in null.
    // HandleGoButtonClicked then opens no link but still reports the tap.
    auto parsed = ParseEnum<ChallengeRedirection>(redirection);
    if (parsed == ChallengeRedirection::Store) return "/SeasonalShop/SeasonShop";
    if (parsed == ChallengeRedirection::Featured) return "/CharacterInventory";
    return parsed == ChallengeRedirection::SpecialEvents ? "/EventSelection" : nullptr;
}

// Without a registered launchpad panel nothing happens and the challenge lobby stays open.
// Otherwise the lobby is hidden first, then the launchpad is shown, and only then is its tab
// changed.
void SwitchToScreenPage(UiPage page) {
    auto lobby = launchpad::ILaunchpadPanel::Registered();
    if (!lobby) return;
    PanelManager::HidePanel(PanelType::ChallengeLobbyPanel, false, true);
    PanelManager::ShowContentPanel(PanelType::LaunchpadPanel);
    lobby->NavigateToTab(page, "challenges", true);
}

/// The popup of the rewards lets these fly.
bool IsCollectedElsewhere(const ChallengeRewardView& view) {
    // CollectRewardViews counts such a view as finished at once instead of playing the view's own
    // collect animation.
    return IsEnumName<wallet_and_xp::ShardType>(view.CurrencyType) || view.rewardType == RewardType::VirtualCurrency ||
           view.rewardType == RewardType::DepositCurrency;
}

// dailyRewardType counts only when Reward is set, while rewardType counts by itself. A match may
// therefore lack Reward, and callers must check it before using it.
bool IsLootBox(const RewardsList& reward) {
    return (reward.Reward && reward.dailyRewardType == RewardType::LootBox) || reward.rewardType == RewardType::LootBox;
}

/// The popups may outlast the card.
void ShowRewards(const std::vector<RewardsList>& rewards, const ChallengeList& quest, QuestTab tab) {
    // Both callbacks capture by value, so they hold their own copies of the rewards and the quest
    // and need nothing from the card. Each reward gets its own claim event before the coordinator
    // hears that all are claimed.
    auto onDone = [=] {
        for (const RewardsList& reward : rewards) ChallengeBi().SendChallengeClaimBi(tab, &quest, &reward);
        ChallengeFlowCoordinator::Instance()->OnAllRewardClaimed();
    };
    auto onLootBoxTap = [=](rewards::LootBoxType type) {
        auto box = std::ranges::find_if(rewards, IsLootBox);
        // Reports the first loot box in the list, whichever one was tapped.
        if (box != rewards.end() && box->Reward) ChallengeBi().SendLootboxTapBi(type, quest, tab, *box);
    };
    rewards::RewardsFlowManager::CollectRewards(rewards, onDone, "QUEST\nREWARD", onLootBoxTap);
}

/// The player has left the screen before the answer came.
void OnLateAnswer(const std::optional<RewardsResultDto>& result, const ChallengeList& quest, QuestTab tab) {
    // If it is open again, another card shows the quest.
    if (auto screen = PanelManager::GetRegisteredPanel<ChallengeLobbyPanel>(PanelType::ChallengeLobbyPanel))
        screen->RefreshUI();
    // During a battle the rewards popup is left out. A failed or empty answer does no more than
    // refresh the screen.
    bool isPlaying = battle::BattleFlowCoordinator::Instance()->IsUnderWay();
    if (result && !result->rewardDtoList.empty() && !isPlaying) ShowRewards(result->rewardDtoList, quest, tab);
}

}

// ---- claiming

void ChallengeCardView::HandleCollectButtonClicked() {
    // Raised before the check below, so listeners also hear of taps on a quest that cannot be
    // claimed.
    cardClaimBtnClicked();
    if (!quest.IsClaimable()) return;
    // A premium quest sends a player without membership to the battle pass popup. No claim is
    // made, so the reward keeps waiting.
    IsCardPremium && !ChallengeFlowCoordinator::Instance()->IsPremiumMember() ? ShowBattlePassPopup() : CollectReward();
}

// Sets the stored flag, asks for the purchase popup through the hook, and sends the tab's badge
// notification where the tab has one.
void ChallengeCardView::ShowBattlePassPopup() {
    ReaderWriter::SetBool(ChallengeFlowCoordinator::USER_CLAIM_PREMIUM_QUEST, true);
    (*QuestHooks::OnBattlePassBuyPopupWanted)("challenge_card", -1);
    if (auto badge = BadgeOf(questTab)) ChallengeFlowCoordinator::Instance()->SendNotification(*badge);
}

// The button is switched off before the request goes out, so a second tap cannot claim the same
// level while the answer is pending. OnRedeemCallback switches it on again if the claim fails.
void ChallengeCardView::CollectReward() {
    SetCollectable(false);
    // The quest's data and tab are copied because the card may be gone when the answer comes. The
    // Ref then tests false and OnLateAnswer works from the copies.
    auto onAnswer = [card = Ref(this), data = quest.data, tab = questTab](const auto& result) {
        card ? card->OnRedeemCallback(result) : OnLateAnswer(result, data, tab);
    };
    // Asks for the level after those already claimed: with 2 claimed, level 3.
    ChallengeFlowCoordinator::Instance()->ClaimedReward(quest.data.eventName, quest.ClaimedLevels() + 1, 0, questTab, 0,
                                                        "", onAnswer);
    ChallengeBi().SendClaimRewardBi(questTab, quest.data, *quest.progress);
}

// The redeemed level is stored before anything asks IsAllClaimed, so the overlay and the choices
// after it see the state after the claim. With no result the quest is unchanged and the button
// works again.
void ChallengeCardView::OnRedeemCallback(const std::optional<RewardsResultDto>& rewardsResult) {
    if (!rewardsResult) return SetCollectable(true);
    quest.progress->lastRedeemedLevel = rewardsResult->redeemedChallengeLevel;
    SetVisible(progressOverlay, quest.IsAllClaimed());
    // An empty list gives the popup nothing to show, so the card goes straight to its next level.
    if (rewardsResult->rewardDtoList.empty()) {
        CustomLogger::Log("QUESTS", "rewardsResult is null");
        return ShowNextLevel();
    }
    ShowRewards(rewardsResult->rewardDtoList, quest.data, questTab);
    if (quest.IsAllClaimed()) SetAllLevelCompleted();
    CollectRewardViews();
}

// Starts the collect animation of each reward view and counts those that finish. When the count
// equals the number of views, ShowNextLevel redraws the card; with no views it does so at once.
void ChallengeCardView::CollectRewardViews() {
    rewardsFinishedCollecting_ = 0;
    if (addedRewardViews_.empty()) return ShowNextLevel();
    // The last one to finish replaces the list.
    for (const auto& view : std::vector(addedRewardViews_)) {
        if (view->rewardType == RewardType::CPPoints) PlayShieldCoinAnimation(*view);
        if (IsCollectedElsewhere(*view)) {
            OnRewardCollectAnimFinished();
            continue;
        }
        // On a fully claimed quest the animated views report to nobody. The count then stays short
        // of the total, and the card keeps the look that SetAllLevelCompleted gave it.
        view->OnRewardCollectAnimFinished = nullptr;
        if (!quest.IsAllClaimed())
            view->OnRewardCollectAnimFinished = WhileAlive(this, &ChallengeCardView::OnRewardCollectAnimFinished);
        view->CollectReward();
    }
}

// Moves flyFrom to the reward's icon, chooses the destination, and starts the flight if the
// rewards catalogue is there. The flight is only decoration: a standard exception is logged, and
// the claim goes on.
void ChallengeCardView::PlayShieldCoinAnimation(const ChallengeRewardView& view) {
    try {
        std::string type = EnumName(view.rewardType);
        flyFrom->transform.SetPosition(view.rewardIcon->Place().Position());
        rewardAnimDestinationSelector->SetRewardCurrencyDestination(type, view.CurrencyType);
        if (auto catalogue = spinner::RewardsConfig::Shared())
            rewardAnimDestinationSelector->AnimateToDestination(
                catalogue->GetRewardCollectionAnimTemplate(type, view.CurrencyType), nullptr, nullptr);
    } catch (const std::exception&) {
        LogUtil::Instance()->SendLog("[ChallengeCardView] Exception in PlayShieldCoinAnimation");
    }
    // An inactive card starts no routine, so startShieldAnim is not raised from it.
    if (Owner().ActiveInHierarchy()) StartRoutine(CallAfter(0.2, [] { (*startShieldAnim)(); }));
}

void ChallengeCardView::OnRewardCollectAnimFinished() {
    // Testing for equality lets only the last view trigger the redraw: with two views, the first
    // makes the count 1 and the second makes it 2.
    if (++rewardsFinishedCollecting_ == addedRewardViews_.size()) ShowNextLevel();
}

// Takes over newer progress from the tab's quests, but only where the number of claimed levels
// agrees with the card. A list that has not caught up with the claim therefore cannot set the card
// back.
void ChallengeCardView::ShowNextLevel() {
    // The server may count each level from 0.
    for (const Quest& known : QuestsOf(questTab))
        if (known.data.eventName == quest.data.eventName && known.ClaimedLevels() == quest.ClaimedLevels() &&
            known.progress)
            quest.progress = known.progress;
    Refresh(true);
    // Comes after Refresh, which activates a claimable card. An expired card is hidden here unless
    // another reward is waiting.
    if (isOver_) UpdateCardUi(QuestCardState::ExpiredState);
    if (isSelfTimerRunning) questTimer->UpdateColor(GetCollectRewardStatus(), false);
}

// ---- leading elsewhere

void ChallengeCardView::HandleGoButtonClicked() {
    if (const char* path = DeeplinkOf(quest.data.challengeRedirection))
        (*launchpad::DeeplinkHooks::OnLink)({path, {}, "challenge_view"});
    // Sent even when the quest has no link to follow; the progress may be null.
    ChallengeBi().SendChallengeRedirectionBi(questTab, quest.data, quest.progress ? &*quest.progress : nullptr);
}

void ChallengeCardView::SwitchToChallengeRedirectionPage(ChallengeRedirection redirection) {
    switch (redirection) {
        case ChallengeRedirection::NoAction:
            return;
        case ChallengeRedirection::Share:
            return ShareApp();
        case ChallengeRedirection::Store:
            return SwitchToScreenPage(UiPage::Wallet);
        case ChallengeRedirection::Profile:
            return SwitchToScreenPage(UiPage::Profile);
        case ChallengeRedirection::Leaderboard:
            return SwitchToScreenPage(UiPage::Leaderboard);
        default:
            return SwitchToScreenPage(UiPage::Playground);
    }
}

// Reports the tap before the popup is filled and the popup itself afterwards. The last argument is
// 1 on the daily tab and 0 on the others.
void ChallengeCardView::OpenHeroPopup() {
    ChallengeBi().SendHeroChallengeClickBi(quest.data, questTab);
    heroPopup->Initialize(quest.data.eventName, quest.data, questTab == QuestTab::DailyQuest ? 1 : 0);
    ChallengeBi().SendHeroChallengePopupBi(quest.data, questTab);
}

void ChallengeCardView::ShareApp() {
    // A description such as "Invite a friend<>Join me" yields "Join me" as the invitation. Without
    // the separator the invitation text is empty.
    std::vector<std::string> parts = Split(quest.data.challengeDescription, "<>");
    (*QuestHooks::OnInvitationWanted)("challenges", parts.size() > 1 ? parts[1] : "",
                                      ChallengeFlowCoordinator::Instance()->GetBufferRemainingTime());
}

}
