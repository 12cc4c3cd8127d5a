/*
 * Takes the screen from the search for an opponent to the moment the match may begin. SetUpView
 * drops what the last match left behind, Open fills in event, prize and own champ, and
 * ShowSearching subscribes to the match status. When an opponent is found the subscription ends, a
 * champ is picked from the session's players, and Reveal swaps the search look for that champ.
 * Outside asynchronous sessions the reveal also sets waitUntil_, and Hide keeps
 * MatchmakingRevealComplete false until game time has reached it. The routines are held in members
 * so that a new search can stop those of the previous one.
 */
#include "game/battle/matchmaking/scripts/MatchMakingPanel.h"

#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/matchmaking/scripts/BotOpponent.h"
#include "game/battle/matchmaking/scripts/BroughtChamp.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/payment/CurrencyUtility.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Style.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace battle::scripts {

using authentication::LeanUser;
using character::CharacterDataHandler;
using character::Item;
using match::PellmarRalvanto;

namespace {

/// For an opponent whose own champ isn't known. A copy, because the match writes into it.
Item Twin() {
    // Null when no champ is selected; callers then reveal nobody.
    Item own = *CharacterDataHandler::SelectedCharacter;
    return own ? own->Clone() : nullptr;
}

// The ticket currency is looked for regardless of case; a type without it gets the coin.
std::shared_ptr<Sprite> CurrencyPicture(const std::string& type) {
    bool isTicket = ContainsIgnoreCase(type, GameConfigManager::Instance->GetTicketCurrency());
    return NamedPicture(isTicket ? "ticket" : "coin");
}

// Length of the move that the champ shows on its reveal, looked up by animation name in the menu's
// animator. EndMatchStatusChanged adds it to the waiting time.
float RevealSeconds(const character::CharacterModelInfoData& champ) {
    const auto& options = *CharacterDataHandler::CharacterAnimationOptions;
    return PellmarRalvanto::GetAnimationLength(options ? options->menuAnimatorController.get() : nullptr,
                                               PellmarRalvanto::GetNFTAnimationName(champ.Animation()));
}

}

void MatchMakingPanel::SetUpView() {
    (*HideQuestToast)();
    // A late status, a bot still being set up or a pending hide of the last match would otherwise
    // act on the new one. With waitUntil_ at 0, Hide doesn't wait unless a reveal sets a new time.
    statusObserver_ = {};
    botSetup_.Stop();
    hiding_.Stop();
    waitUntil_ = 0;
    const gameContent::BattleEvent& event = *viewModel->battleSession->battleEvent;
    // An asynchronous tournament gets the screen only when its synchronous mode is switched on.
    // Otherwise Open is skipped, and UpdateUIOnSearchFailed may still call it later.
    if (!event.isAsyncTournament() || event.isSyncTournamentModeEnabled == true) return Open();
    CustomLogger::Log("MatchMaking", "Skipped displaying match making panel for async tournament event");
    Owner().SetActive(false);
}

void MatchMakingPanel::Open() {
    const gameContent::BattleEvent& event = *viewModel->battleSession->battleEvent;
    Owner().SetActive(true);
    eventNameText->text = event.displayName;
    SetVisible(botImage, false);
    SetVisible(countDownTimer, false);
    ShowPrize(event);
    bool isBattle = event.GetGameMode() == "racket_battle";
    syncContent->SetActive(!isBattle);
    battleBG->SetActive(isBattle);
    SetUpPlayers();
    tips->Begin();

    // Must be false again before the search, or the last match's reveal would count for this one.
    // Hide and its routine set it to true.
    PellmarRalvanto::MatchmakingRevealComplete = false;
    // Champs of an earlier match go first, so that the own one doesn't stand there twice.
    matchMakingCharacters->Clear();
    matchMakingCharacters->LoadModels(*CharacterDataHandler::SelectedCharacter, MatchMakingCharacters::OwnSide);
    ShowSearching();
}

void MatchMakingPanel::ShowPrize(const gameContent::BattleEvent& event) {
    // Only the first reward is shown, and an event without rewards hides the whole block.
    const gameContent::RangedReward* prize = event.RewardList().empty() ? nullptr : &event.RewardList().front();
    bool hasPrize = prize && (prize->realReward || !prize->virtualRewards.empty());
    prizeLayoutGroup->Owner().Parent()->Parent()->SetActive(hasPrize);
    if (!hasPrize) return;

    // The icon belongs to the virtual reward. With a real one beside it, the icon stays but the
    // text gives the real sum.
    SetVisible(rewardIcon, !prize->virtualRewards.empty());
    if (!prize->virtualRewards.empty())
        rewardIcon->sprite = CurrencyPicture(prize->virtualRewards.front().CurrencyType);
    prizeLayoutGroup->spacing = prize->realReward ? 16 : 0;
    if (!prize->realReward) {
        rewardText->text = prize->virtualRewards.front().AmountValue().ToString();
        return;
    }
    // A missing part counts as a default amount. Winnings of 10 with a bonus of 5 are shown as 15,
    // in the currency of the winnings.
    auto winning = prize->realReward->winningAmount.value_or(tournament::RealAmount());
    auto bonus = prize->realReward->bonusAmount.value_or(tournament::RealAmount());
    rewardText->text =
        CurrencyUtility::GetCurrencyFormattedString(winning.Amount() + bonus.Amount(), winning.currency, true);
}

// ---- searching

void MatchMakingPanel::ShowSearching() {
    // Forgets the opponent of the previous search; Reveal names the new one.
    CharacterDataHandler::OpponentCharacterSelected(nullptr);
    // Assigning replaces an earlier subscription, so repeated searches don't handle one status
    // twice.
    statusObserver_ = viewModel->MatchStatusObservable.OnChangedEvent().Add(
        [this](MatchStatus status) { MatchStatusObservableOnOnChangedEvent(status); });
    dummyCharcterImage->SetActive(true);
    ShowSearchLook(true);
}

// Switches everything that belongs to the search on or off together. It can be called repeatedly,
// since running fades and silhouettes are stopped before new ones begin.
void MatchMakingPanel::ShowSearchLook(bool searching) {
    SetVisible(tips, searching);
    m_ProfileScroll->SetActive(searching);
    SetVisible(passingFaces, searching);
    matchMakingCharacters->SetSearchEffect(searching);
    // A fade left from RevealAsyncOpponent would go on changing the alpha that is set next.
    Tween::Kill(mysteryBotCG);
    mysteryBotCG->alpha = searching && viewModel->battleSession->isAsyncSession ? 1 : 0;
    opponentScroller->SetEnabled(searching);
    opponentGroundShadow->SetEnabled(searching);
    // Stopped in both cases; the status handler takes a stopped routine as the sign that the
    // search look is off.
    silhouettes_.Stop();
    if (searching && ActiveAndEnabled()) StartRoutine(silhouettes_, ShowSearchingOpponents());
}

Routine MatchMakingPanel::ShowSearchingOpponents() {
    auto fade = [this](float figure, float shadow, double seconds, Ease ease) {
        for (auto [image, alpha] : {std::pair(opponentScroller, figure), {opponentGroundShadow, shadow}}) {
            // Without this, a fade that is still running would work against the new one on the
            // same image.
            Tween::Kill(image);
            Tween::Fade(image, alpha, seconds).Ease(ease);
        }
    };
    // One turn takes 1.55 seconds: 0.5 to fade in, 0.8 to stand, 0.25 to fade out. With three
    // shadows the turns show 0, 1, 2, 0 and so on; with none the routine ends at once.
    for (size_t turn = 0; !opponentShadows.empty(); ++turn) {
        opponentScroller->SetAlpha(0);
        opponentGroundShadow->SetAlpha(0);
        opponentScroller->sprite = opponentShadows[turn % opponentShadows.size()];
        fade(0.6f, 1, 0.5, Ease::InCirc);
        co_await RealSeconds(1.3);
        fade(0, 0, 0.25, Ease::OutCirc);
        co_await RealSeconds(0.25);
    }
}

// Starts another search on the open screen. The bot setup is stopped first, since it could
// otherwise reveal the previous opponent during the new search, and the status is observed before
// the base class goes on.
void MatchMakingPanel::StartMatchMaking(const Players& players, int maxPlayer) {
    if (!viewModel) return;
    botSetup_.Stop();
    matchMakingCharacters->DestroyOpponent();
    ShowSearching();
    battle::MatchMakingPanel::StartMatchMaking(players, maxPlayer);
}

void MatchMakingPanel::UpdateUIOnSearchFailed() {
    // A tournament searches without this screen, but nothing else would tell of the failure or offer a way out.
    if (!playersUIUpdater && IsShowing) {
        Open();
        ListenToBackKey(true);
        LoadingScreen::HideMmLoading();
    }
    // Has to follow Open, which turns the search look on.
    ShowSearchLook(false);
}

// ---- found

void MatchMakingPanel::MatchStatusObservableOnOnChangedEvent(MatchStatus status) {
    // Brings the search look back when a search runs again after UpdateUIOnSearchFailed has turned
    // it off.
    if (status == MatchStatus::Running && !silhouettes_) ShowSearchLook(true);
    if (status == MatchStatus::Failed && viewModel->battleSession->isAsyncSession) SetText(matchedAgainstText, "");
    if (status != MatchStatus::Found && status != MatchStatus::StartAsync) return;
    // The opponent is settled once per search; ShowSearching subscribes anew.
    statusObserver_ = {};
    if (!viewModel->battleSession->isAsyncSession) return ChooseOpponent();
    // The countdown starts at 3 and AsyncTimerTick takes it on from there.
    SetText(countDownTimer, std::to_string(botRevealTime_ = 3));
    if (status == MatchStatus::Found) return RevealAsyncOpponent();
    SetVisible(tips, false);
    m_ProfileScroll->SetActive(false);
}

bool MatchMakingPanel::AsyncTimerTick() {
    // From 3, the calls show 2, 1 and 0 and return true; the fourth hides the label and returns
    // false.
    if (--botRevealTime_ >= 0)
        SetText(countDownTimer, std::to_string(botRevealTime_));
    else
        SetVisible(countDownTimer, false);
    return botRevealTime_ >= 0;
}

/// A champ that is still a secret is shown only when there is no other.
void MatchMakingPanel::ChooseOpponent() {
    const BattleSession& session = *viewModel->battleSession;
    Item candidate;
    for (const LeanUser& player : session.matchPlayers) {
        Item champ = player.IsSelf() ? nullptr : BroughtChamp(player);
        if (!champ) continue;
        // Set before the branches, so that bots and other players' champs both carry it.
        champ->CharacterMicroData = player.CharacterModel;
        // A player with a game level is handled as a bot: he wins over a candidate found earlier,
        // and BotGearSetup finishes the reveal later.
        if (player.GameLevel > 0) {
            BotOpponent::SetBotCharacterDifficulty(*champ, session.gameDifficultyLevel);
            if (ActiveAndEnabled()) StartRoutine(botSetup_, BotGearSetup(champ));
            return;
        }
        bool isLastChance = !candidate && &player == &session.matchPlayers.back();
        if (isLastChance || !champ->CharacterConfig()->IsNonRevealedNFT()) candidate = champ;
    }
    // With no champ to show, the opponent appears with a copy of the player's own.
    EndMatchStatusChanged(candidate ? candidate : Twin());
}

// Takes the champ by value, because the routine outlives the loop that started it. The bot's id
// can be written only once this match's manager exists; without a fitting config the champ is
// revealed as it is.
Routine MatchMakingPanel::BotGearSetup(Item champ) {
    // While the game loads, the manager that is there may still be the last match's.
    auto isSceneThere = [this] {
        return *match::GameManager::Instance && viewModel->GameLoadingStatus == GameLoadingStatus::LOADED;
    };
    if (!isSceneThere()) co_await Until(isSceneThere);
    if (auto config = BotOpponent::ChooseConfig(viewModel->battleSession->difficultyLevel, BattleSession::IsFue())) {
        match::GameManager::Instance->botID = config->id;
        BotOpponent::BotCharSetup(*config, *champ);
    }
    EndMatchStatusChanged(champ);
}

// Common end of the synchronous paths: names the champ's owner, reveals it and sets the time to
// wait for.
void MatchMakingPanel::EndMatchStatusChanged(const Item& champ) {
    const auto& players = viewModel->battleSession->matchPlayers;
    auto opponent = std::ranges::find_if_not(players, &LeanUser::IsSelf);
    auto config = champ ? champ->CharacterConfig() : nullptr;
    // An owner that is already known is kept; otherwise the first player who isn't the user
    // becomes the owner.
    if (config && config->ownerUserId.IsEmpty() && opponent != players.end()) config->ownerUserId = opponent->UserId;
    Reveal(champ);
    // A move of 2.5 seconds revealed at game time 40 holds the screen until 43.5, one second past
    // its end. Without a champ the time stays as it was.
    if (champ) waitUntil_ = Time().GameTime() + RevealSeconds(*champ) + 1;
}

// Takes the last player whose champ is no secret, else the twin. It leaves waitUntil_ alone, so
// Hide doesn't wait for this reveal's move.
void MatchMakingPanel::RevealAsyncOpponent() {
    Item candidate;
    for (const LeanUser& player : viewModel->battleSession->matchPlayers) {
        Item champ = player.IsSelf() ? nullptr : BroughtChamp(player);
        if (champ && !champ->CharacterConfig()->IsNonRevealedNFT()) candidate = champ;
    }
    Reveal(candidate ? candidate : Twin());
    // Reveal has just set the cover to 0 through ShowSearchLook, so it is put back to 1 here and
    // fades out over the new champ.
    mysteryBotCG->alpha = 1;
    Tween::Fade(mysteryBotCG, 0, 1).Ease(Ease::InCirc);
}

void MatchMakingPanel::Reveal(const Item& champ) {
    const BattleSession& session = *viewModel->battleSession;
    // The choice is recorded even when the screen is inactive; only the models are left out then.
    CharacterDataHandler::OpponentCharacterSelected(champ, session.BotOutcome, session.BotProfiles);
    if (ActiveAndEnabled())
        matchMakingCharacters->LoadModels(champ, CharacterDataHandler::GetBotCharacterIndex(session.difficultyLevel));
    ShowSearchLook(false);
    dummyCharcterImage->SetActive(false);
}

// ---- going

void MatchMakingPanel::Hide() {
    // An inactive screen has no reveal to wait for, so the match is released at once.
    if (Owner().ActiveInHierarchy())
        StartRoutine(hiding_, HideWhenAnimationComplete());
    else
        PellmarRalvanto::MatchmakingRevealComplete = true;
}

Routine MatchMakingPanel::HideWhenAnimationComplete() {
    // The time is read anew at each check, so a reveal that comes after Hide still prolongs the
    // wait.
    co_await Until([this] { return Time().GameTime() >= waitUntil_; });
    PellmarRalvanto::MatchmakingRevealComplete = true;
    Owner().SetActive(false);
}

void MatchMakingPanel::OnDisabled() {
    battle::MatchMakingPanel::OnDisabled();
    // The characters may be gone before the panel, hence the check.
    if (matchMakingCharacters) matchMakingCharacters->Clear();
}

}
