/*
 * Runs the result screen from filling it in to letting go of the battle. `Show` fills the cards
 * and rewards, then either reveals everything at once for a result that is only viewed, or starts
 * a routine that reveals the blocks in steps and offers the buttons last. `Hide` slides the panel
 * out and cleans up when the slide is over, while `OnContinue` cleans up at once. Both end in
 * `CleanUp`, which takes the view model away, so its battle is closed only once and later taps
 * find nothing to act on.
 */
#include "game/battle/results/ResultScreenPanelBase.h"

#include "game/battle/flow/BattleSession.h"
#include "game/battle/matchmaking/scripts/BroughtChamp.h"
#include "game/battle/results/ResultMilestones.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/audio/AudioManager.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace battle {

using character::CharacterDisplay;
using rewards::RewardsFlowManager;

namespace {

constexpr double DELAY_DURATION_BEFORE_INTRO = 0.25;

}

void ResultScreenPanelBase::OnCreated() {
    Panel::OnCreated();
    // Taken at creation, before any mission can change the buttons.
    RememberButtons();
    for (const auto& card : resultPlayerCards) card->CleanUp();
}

void ResultScreenPanelBase::SetViewModel(std::shared_ptr<ResultViewModelBase> viewModel) {
    // The last result may still be sliding out, and must not clean this one up.
    if (!isUp_) Tween::Complete(Owner().Child(0));
    gameResultViewModel = std::move(viewModel);
    battleSessionResult = gameResultViewModel->battleSessionResult;
}

void ResultScreenPanelBase::Show() {
    std::shared_ptr<ResultViewModelBase> model = gameResultViewModel;
    // After a clean-up there is no model, and showing does nothing until `SetViewModel` brings
    // one.
    if (!model) return;
    // A panel that is already up is filled in anew without going through `Panel::Show` again.
    if (!std::exchange(isUp_, true)) Panel::Show();
    isLevelUpAsked_ = false;
    Owner().SetActive(true);
    UiManager::SetUiPage(UiPage::Result);
    model->OnViewDidLoad();
    StartTimer();
    SetInteractable(homeButton, false);
    ResultMilestones::CompleteFueMatches();
    UpdateRewards();
    UpdatePlayerCard();
    CheckForChallengeCompletion();
    OnResultShown(*model);

    // A result that is only viewed plays no intro and doesn't count the matches again.
    if (model->IsResultOnlyView()) {
        SetPlayerCardsEnabled(true);
        SetVisible(rewardsContainer, true);
        SetVisible(buttonsContainer, true);
        return SetUpActionButtons();
    }
    StartRoutine(intro_, PlayIntro());
    ResultMilestones::CountMatches();
}

void ResultScreenPanelBase::StartTimer() {
    // The old timer ends before the early returns, so a result without an interval leaves none
    // running.
    eventEnd_.End();
    auto event = gameResultViewModel->PlayedEvent();
    if (!event || gameResultViewModel->IsStoryMode() || !event->IsIntervalBasedEvent()) return;
    // The server's clock, which counts whole seconds, may show the last one for a moment longer.
    if (int64_t seconds = event->CurrentEventResultTime(); seconds > 0)
        eventEnd_.After(static_cast<float>(seconds + 1), WhileAlive(this, [this] { VerifyEventStatus(); }));
}

void ResultScreenPanelBase::CheckForChallengeCompletion() {
    SetVisible(challengeNotificationIcon, false);
    if (gameResultViewModel->IsResultOnlyView()) return;
    // No answer counts as an empty list. At most two are asked for, so {1, 0.6} shows "1" and {1,
    // 1} shows "2+", since there may be more than two.
    std::vector<float> progress = (*ResultNeighbours::MostProgressedChallenges)(2).value_or(std::vector<float>());
    auto completed = std::ranges::count_if(progress, [](float part) { return part >= 1; });
    SetVisible(challengeNotificationIcon, completed > 0);
    if (completed > 0) SetText(challengeNotificationText, completed > 1 ? "2+" : "1");
}

// ---- the intro

Routine ResultScreenPanelBase::PlayIntro() {
    // First, because the steps below wait for these lengths.
    SetAnimationDurations();
    SetPlayerCardsEnabled(false);
    for (const auto& block : {xpProgressContainer, buttonsContainer, rewardsContainer}) SetVisible(block, false);
    co_await Seconds(DELAY_DURATION_BEFORE_INTRO);
    co_await Intro1Routine();
    co_await Intro2Routine();
    ShowLevelUpPopup(); // of XP that came too late for its icons
    co_await Intro3Routine();
    // Nobody would see them below the prizes of a new level. Those that come later wait for the toasts.
    auto showsPrizes = [this] { return isLevelUpAsked_ && IsLevelUpDue(); };
    // Level prizes hold the toasts back only once their popup has been asked for and while the
    // level is still due. Rewards being collected hold them back as well.
    co_await Until([=] { return !showsPrizes() && !RewardsFlowManager::IsRewardCollectionInProgress(); });
    (*ResultNeighbours::OnToastsAllowed)();
    co_await ShowLateLevel();
}

void ResultScreenPanelBase::SetAnimationDurations() {
    if (!animController || !animController->controller) return;
    for (const AnimationClip& clip : animController->controller->clips) {
        // Part of the name is enough, in any case. A clip that matches none, such as "Idle",
        // changes nothing, and a step without a clip keeps its earlier length, at first 0.
        if (ContainsIgnoreCase(clip.name, ANIM_INTRO_1_NAME))
            intro1Duration = clip.length;
        else if (ContainsIgnoreCase(clip.name, ANIM_INTRO_2_NAME))
            intro2Duration = clip.length;
        else if (ContainsIgnoreCase(clip.name, ANIM_INTRO_3_NAME))
            intro3Duration = clip.length;
    }
}

void ResultScreenPanelBase::PlayAnimation(int triggerID) { Trigger(animController, Fill("Intro{0}", triggerID)); }

Routine ResultScreenPanelBase::Intro1Routine() {
    SetPlayerCardsEnabled(true);
    SetVisible(rewardsContainer, true);
    PrepareRewardsForCollection();
    AudioManager::Instance()->PlaySFX("Menu_Slide", 1, 0.1f);
    PlayAnimation(1);
    co_await Seconds(intro1Duration);
    // The buttons come in a later step, so they wait until the collecting is over.
    co_await CollectRewards();
    AudioManager::Instance()->PlaySFX("callout_woosh", 1, 0.2f);
}

// Sets off no trigger here; it only leaves time for the step, which a derived panel may fill.
Routine ResultScreenPanelBase::Intro2Routine() { co_await Seconds(intro2Duration); }

Routine ResultScreenPanelBase::Intro3Routine() {
    SetVisible(buttonsContainer, true);
    SetUpActionButtons();
    PlayAnimation(3);
    co_await Seconds(intro3Duration);
}

void ResultScreenPanelBase::StopIntro() {
    // Stopped first, so that no later step can reveal a block that is being put away.
    intro_.Stop();
    eventEnd_.End();
    isLevelUpAsked_ = true; // icons that end in the air count as landed
    SetVisible(rewardsContainer, false);
    homeBtnBubble_.Stop();
    tierProgressBubble_.Stop();
}

// ---- the cards

void ResultScreenPanelBase::UpdatePlayerCard() {
    const ResultViewModelBase& model = *gameResultViewModel;
    if (!model.ResultList()) return;
    for (const UserPvpSessionSummary& summary : *model.ResultList()) {
        const auto& user = summary.UserModel;
        size_t place = summary.IsSelf() ? 0 : 1;
        // Whoever isn't the player gets place 1. Of several such summaries the last one stays on
        // the card.
        if (place >= resultPlayerCards.size()) continue;
        Text champId = user && user->CharacterModel ? user->CharacterModel->characterId : Text::None();
        std::string picture = place == 0 ? GetCardBackgroundUrl(champId, false)
                                         : GetOpponentBackgroundUrl(user.value_or(authentication::LeanUser()));
        resultPlayerCards[place]->UpdatePlayerCardView(picture, summary, model.BattleId, model.IsResultOnlyView());
    }
    // This mode has its labels at once; the others leave them to whoever calls the method later,
    // such as the "Winner" event.
    if (IsRacketBattle()) SetPlayerCardsWinnerVisibility();
}

// The base ignores the id and goes by the champ that a derived panel has set, or else takes the
// default card.
std::string ResultScreenPanelBase::GetCardBackgroundUrl(const Text&, bool useTransparentImage) const {
    if (characterModelInfoData) return GetCharacterBackgroundUrl(*characterModelInfoData, useTransparentImage);
    return useTransparentImage ? CharacterDisplay::DefaultTransparentCardBgUrl() : CharacterDisplay::DefaultCardBgUrl();
}

// Another player may have written the champ's record, so only addresses of the web count.
std::string ResultScreenPanelBase::GetCharacterBackgroundUrl(const character::CharacterModelInfoData& character,
                                                             bool useTransparentImage) const {
    auto config = character.CharacterConfig();
    // A champ without config or display leaves the address empty, which fails the test below and
    // ends in the default picture.
    std::string url = config && config->display ? config->display->GetNFTCardUrl(useTransparentImage) : "";
    if (StartsWithIgnoreCase(url, "https://") || StartsWithIgnoreCase(url, "http://")) return url;
    return CharacterDisplay().GetNFTCardUrl(useTransparentImage);
}

std::string ResultScreenPanelBase::GetOpponentBackgroundUrl(const authentication::LeanUser& opponent) const {
    if (character::Item champ = scripts::BroughtChamp(opponent)) return GetCharacterBackgroundUrl(*champ, false);
    // Having no data at all is normal and passes silently; only data without a champ are logged.
    if (!opponent.CustomGameData.IsEmpty()) CustomLogger::LogError("The opponent's game data hold no champ");
    return CharacterDisplay::DefaultCardBgUrl();
}

bool ResultScreenPanelBase::IsRacketBattle() const {
    auto event = gameResultViewModel ? gameResultViewModel->PlayedEvent() : nullptr;
    return event && event->GetGameMode() == "racket_battle";
}

void ResultScreenPanelBase::SetPlayerCardsEnabled(bool enable) {
    for (const auto& card : resultPlayerCards) SetVisible(card, enable);
}

void ResultScreenPanelBase::SetPlayerCardsWinnerVisibility() {
    for (const auto& card : resultPlayerCards)
        IsRacketBattle() ? card->ShowBattleResultsLabel() : card->SetWinnerTextEnabled();
}

// ---- the ways out

void ResultScreenPanelBase::Hide() {
    // A second call ends here, so it neither slides the panel again nor adds the handler twice.
    if (!std::exchange(isUp_, false)) return;
    StopIntro();
    Panel::Hide();
    OnSlideAnimationComplete.Add(this, &ResultScreenPanelBase::OnMovementComplete);
}

void ResultScreenPanelBase::CleanUp() {
    StopIntro();
    // The field is emptied before the model's clean-up runs, so a call that comes back here finds
    // null and can't close the battle twice.
    if (auto model = std::exchange(gameResultViewModel, nullptr)) model->Cleanup();
    for (const auto& card : resultPlayerCards) card->CleanUp();
    SetVisible(insufficientBalanceUI, false);
    EnableButtonsInteraction(false);
    EnableButtons(false);
    // If the panel was cleaned up before its slide ended, the end of the slide must not do it
    // again.
    OnSlideAnimationComplete.Remove(this, &ResultScreenPanelBase::OnMovementComplete);
    (*OnHide)();
}

void ResultScreenPanelBase::OnHomeBack() {
    // Also makes `IsNewPlayerWantedAtHome` hold for a new player whose guide has no valid quest
    // step.
    launchpad::EventModeSelectHooks::LastSelectedBattle = nullptr;
    // Named with its class, so a derived panel's `OnContinue` is passed over and home doesn't take
    // its way.
    ResultScreenPanelBase::OnContinue();
}

// The loader comes first: a lobby that shows at once takes it away again.
void ResultScreenPanelBase::OnContinue() {
    LoadingScreen::ShowMmLoading(false);
    CleanUp();
}

void ResultScreenPanelBase::OnReturn(PanelType) {
    // Once a way on has been chosen, a panel closing above must not bring this one back.
    if (!gameResultViewModel) return;
    PrepPanel(true);
    Owner().SetActive(true);
    SetUpActionButtons();
}

}
