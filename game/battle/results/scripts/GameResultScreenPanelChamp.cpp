/*
 * Runs the champ's tier section, from the filling bar to an upgrade. PrepareTierSection resets it
 * and subscribes; ShowTierProgress shows the bar, sends the champ's points flying and then waits
 * for tierProgressCompletedAnimating, which the bar's events set through
 * OnCharacterXpProgressCompleted. From there either the player is offered an upgrade, and a
 * successful one starts the bar again, or CheckAutoUpgradeRewards looks for one that the server
 * has made. StopIntro ends the routines and drops the subscriptions.
 */
#include "game/battle/results/scripts/GameResultScreenPanel.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiPage.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace battle {

using character::CharacterModelInfoData;
using gameContent::RewardType;
using messaging::GlobalMessageReceiver;

namespace {

// Leaves the finished bar in view for a second before the offer takes its place.
constexpr double TRANSITION_TO_UPGRADE_VIEW_DELAY = 1;
constexpr const char* AutoUpdate = "CHARACTER_AUTO_UPDATE";

int TierOf(const CharacterModelInfoData& champ) { return static_cast<int>(champ.GetAbsoluteCurrentTier(false)); }

}

void GameResultScreenPanel::PrepareTierSection() {
    tierProgress_.Stop(); // a late result begins anew, and would wait for an end that this one has taken
    // The view is held by its interface, which knows no scene object; as a Component it gives the
    // one that serves as tierProgressRect.
    Ref<Component> bar = levelInfoView.As<Component>();
    tierProgressRect = &bar->Owner();
    // Cleared before listening, or the end of an earlier result would let the next wait pass at
    // once.
    tierProgressCompletedAnimating = false;
    ListenToProgress();
    // This event is global and outlives the panel, so the subscription is kept in a member that
    // StopIntro can clear.
    upgradeFlowEnd_ = ICharacterUpgradeInfoView::OnUpgradeFlowComplete->Add(
        [this](bool successful) { OnCharacterUpgradeFlowComplete(successful); });
    SetVisible(bar, true);
    upgradeInfoView->Hide(false);
}

// A full bar and the highest tier end the progress alike, so both events lead to one handler.
// Assigning the members replaces earlier subscriptions, so a repeated call does not make the
// handler run twice.
void GameResultScreenPanel::ListenToProgress() {
    progressEnd_ = levelInfoView->OnCharacterXpProgressCompleted.Add([this] { OnCharacterXpProgressCompleted(); });
    maxTierEnd_ = levelInfoView->OnCharacterMaxTierComplete.Add([this] { OnCharacterXpProgressCompleted(); });
}

void GameResultScreenPanel::StopIntro() {
    ResultScreenPanelBase::StopIntro();
    // The views are optional, and this is also called for a result without them.
    if (levelInfoView) levelInfoView->Hide(false);
    tierProgress_.Stop();
    upgradeTransitionRoutine.Stop();
    for (Subscription* listening : {&progressEnd_, &maxTierEnd_, &upgradeFlowEnd_, &levelUps_}) *listening = {};
}

Routine GameResultScreenPanel::Intro2Routine() {
    if (HasTierSection()) {
        SetVisible(xpProgressContainer, true);
        upgradeInfoView->Hide(false);
        levelInfoView->Initialize(characterModelInfoData);
    }
    PlayAnimation(2);
    co_await Seconds(intro2Duration);
    // When a level-up is due the progress waits for its popup. OnLevelUpPopUpLoaded then starts it
    // with the same two arguments, and clears the flag so that it starts once.
    isProgressHeld_ = IsLevelUpDue();
    if (!isProgressHeld_) co_await ShowTierProgress(false, true);
}

void GameResultScreenPanel::StartTierProgressRoutine(bool animateLevelInfoIn, bool animateChampPointsRewards) {
    // Kept in tierProgress_ so that StopIntro can stop it. Intro2Routine awaits ShowTierProgress
    // directly instead, as part of the intro.
    StartRoutine(tierProgress_, ShowTierProgress(animateLevelInfoIn, animateChampPointsRewards));
}

Routine GameResultScreenPanel::ShowTierProgress(bool animateLevelInfoIn, bool animateChampPointsRewards) {
    if (!HasTierSection() || !characterModelInfoData) {
        // Without the section the points still fly, but there is no bar to wait for.
        if (animateChampPointsRewards) AnimateChampPointsRewardToDestination();
        co_return;
    }
    // An offer already on display is left alone. After an upgrade animateLevelInfoIn is true, and
    // the bar may take the offer's place.
    if (!animateLevelInfoIn && upgradeInfoView->IsDisplayed()) co_return;
    upgradeInfoView->Initialize(characterModelInfoData, gameResultViewModel);
    upgradeInfoView->Hide(animateLevelInfoIn);
    levelInfoView->Show(characterModelInfoData, animateLevelInfoIn, false);
    upgradeInfoView->SetUpgradeButtonConfettiVisibility(levelInfoView->IsStartingProgressFull());
    // After Show, so that the bar is there when the first points arrive.
    if (animateChampPointsRewards) AnimateChampPointsRewardToDestination();

    co_await Until([this] { return tierProgressCompletedAnimating; });
    // A full bar cannot be tapped, as a tap offers ways to earn more points.
    levelInfoView->SetLevelProgressButtonInteractability(!levelInfoView->IsProgressFull(),
                                                         WhileAlive(this, [this] { OnLevelProgressClicked(); }));
    // One end is enough for this run. OnCharacterUpgradeFlowComplete subscribes again before the
    // next one.
    progressEnd_ = {};
    maxTierEnd_ = {};
    tierProgressCompletedAnimating = false;
    CheckAutoUpgradeRewards();
}

void GameResultScreenPanel::AnimateChampPointsRewardToDestination() {
    for (const auto& reward : currentRewards) {
        if (reward->RewardType != RewardType::ChampPoints) continue;
        AnimateIndividualRewardToDestination(reward);
        // Stops at the first reward of champ points; a second one would not fly.
        return reward->FadeRewardsAlpha();
    }
}

std::function<void()> GameResultScreenPanel::DetermineRewardReachedDestinationCallback(const RewardUI& reward) {
    if (reward.RewardType != RewardType::ChampPoints)
        return ResultScreenPanelBase::DetermineRewardReachedDestinationCallback(reward);
    // An icon may land after the panel is gone, so the callback is bound to its life. Other kinds
    // of rewards keep the base's callback.
    return WhileAlive(this, [this] { OnSingleChampPointsRewardReachedDestination(); });
}

void GameResultScreenPanel::OnLevelProgressClicked() {
    // The bar is tested again because it can have filled since the tap was allowed.
    if (!TakesTaps() || levelInfoView->IsProgressFull()) return;
    (*ChampProgressNews::OnEarnMorePopupWanted)();
    (*ChampProgressNews::OnXPBarClick)("result_view", *gameResultViewModel->battleSession, characterModelInfoData);
}

// ---- an upgrade that the player pays for

void GameResultScreenPanel::OnCharacterXpProgressCompleted() {
    // Set before the early return: ShowTierProgress waits for it whether or not an upgrade
    // follows.
    tierProgressCompletedAnimating = true;
    // A listed champ gets no offer, even if an upgrade is available.
    if (!upgradeInfoView->UpgradeAvailable() || characterModelInfoData->listed) return;
    // No taps on the bar during the second before it gives way to the offer.
    levelInfoView->SetLevelProgressButtonInteractability(false, nullptr);
    StartRoutine(upgradeTransitionRoutine, ShowUpgradeView());
}

Routine GameResultScreenPanel::ShowUpgradeView() {
    co_await Seconds(TRANSITION_TO_UPGRADE_VIEW_DELAY);
    levelInfoView->Hide(true);
    upgradeInfoView->Show(characterModelInfoData, std::string(EnumText(UiPage::Result)), true);
    OnUpgradeViewShown();
}

void GameResultScreenPanel::OnCharacterUpgradeFlowComplete(bool upgradeSuccessful) {
    // An upgrade that failed or was given up leaves the offer and the subscription in place for
    // another try.
    if (!upgradeSuccessful) return;
    upgradeFlowEnd_ = {};
    // Must come before the restart, since ShowTierProgress has dropped both subscriptions and its
    // wait would not end without them. The points have flown already, hence the false below.
    ListenToProgress();
    StartTierProgressRoutine(true, false);
}

// ---- one that the server makes by itself

void GameResultScreenPanel::CheckAutoUpgradeRewards() {
    // Fills `champ` from the text and tells whether it is the champ of this result; pushes about
    // other champs are ignored.
    auto isThisChamp = [this](const std::string& text, CharacterModelInfoData& champ) {
        return TryReadJson(text, champ) && champ.characterId == characterModelInfoData->characterId;
    };
    // The push may have come before the bar was done, so the queue is searched first. Its data can
    // be a text or a JSON value, and both are read as text. A tier not above PreviousTier has been
    // dealt with already.
    std::optional<Json> queued = GlobalMessageReceiver::Instance()->GetDataFromQueue(AutoUpdate);
    CharacterModelInfoData champ;
    if (queued && isThisChamp(queued->IsText() ? queued->AsText() : queued->ToString(), champ) &&
        TierOf(champ) > characterModelInfoData->PreviousTier)
        return OnCharacterLevelUpComplete(champ);
    // His next tier is the player's to buy, and shows itself what it brings.
    if (upgradeInfoView->UpgradeAvailable()) return;
    // Nothing suitable is queued, so the push may still come while the result is open.
    levelUps_ = character::CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent->Add(
        [this, isThisChamp](const std::string& text) {
            if (CharacterModelInfoData upgraded; isThisChamp(text, upgraded)) OnCharacterLevelUpComplete(upgraded);
        });
}

void GameResultScreenPanel::OnCharacterLevelUpComplete(const CharacterModelInfoData& upgraded) {
    // One push is enough: listening ends, and the queued copy is removed so that it is not found
    // again.
    levelUps_ = {};
    GlobalMessageReceiver::Instance()->RemoveDataFromQueue(AutoUpdate);
    int from = characterModelInfoData->PreviousTier, to = TierOf(upgraded);
    CustomLogger::Log("GameResultScreenPanel",
                      Fill("OnCharacterLevelUpComplete - old tier: {0} current tier: {1}", from, to));
    // With a PreviousTier of 2, a push for tier 2 ends here, while one for tier 4 fetches the
    // rewards from 2 to 4 and raises PreviousTier to 4.
    if (from >= to) return;
    characterModelInfoData->PreviousTier = to; // a late result begins anew, and finds the push again
    // Keeps the session and the champ itself instead of the panel, so a box can still be tapped
    // when the panel has moved on to something else.
    auto tell = [session = gameResultViewModel->battleSession, champ = characterModelInfoData](
                    rewards::LootBoxType box, const std::string& trigger) {
        (*ChampProgressNews::OnUpgradeLootBoxClick)(box, trigger, *session, champ);
    };
    upgradeInfoView->ShowAutoUpgradeRewards(
        wallet_and_xp::UserWalletUseCase::Instance()->FetchCharacterUpgradeRewards(characterModelInfoData, from, to),
        tell);
}

}
