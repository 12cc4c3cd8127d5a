// From the last point to the report to the host.

#include "game/common/gameInteraction/PellmarGame.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/MatchStatistics.h"
#include "game/match/scene/Player.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

// Takes a finished or abandoned match from its last point to the report to the host.
// OnGameCompleted marks the match as over and starts End, which clears the court and starts
// SwitchCameraToWinner beside itself. That second routine does the longer part: it awaits
// Celebrate, gathers the statistics, reports through TellEnd and closes the session. The flag
// owesEnd_, set at the start and cleared by TellEnd, keeps the report to one per match.
void GameManager::OnGameCompleted(bool wonMatch, bool dropOut) {
    if (!game()->matchInProgress) StopAllRoutines(); // the opponent left before it began
    game()->matchInProgress = false;
    botID = -1;
    owesEnd_ = true;
    StartRoutine(End(wonMatch, dropOut));
}

void GameManager::OnDebugMatchStateChanged(int val) {
    Ref<GameInstance> match = game();
    CustomLogger::LogWarning(Fill("Got match state {0}", val));
    if (!MatchSetup::Current->botMatch || !match || !match->matchInProgress || val < 1 || val > 3) return;
    bool won = val != 2;
    auto host = *gameInteraction::PellmarGame::instance;
    // In a battle the loser's score goes to 0; otherwise the winner gets 7 points, and 3 leaves
    // the score as it stands.
    if (InBattle()) {
        if (host && val == 1) host->OnUpdateBotScore("", 0);
        if (host && val == 2) host->OnUpdateScore(0);
    } else if (val != 3) {
        match->Side(won).playerPoints = 7;
        if (host && won) host->OnUpdateScore(7);
    }
    OnGameCompleted(won, false);
}

void GameManager::OnDebugQuestProgress(int val) {
    if (!MatchSetup::Current->botMatch || !game() || !game()->player) return;
    if (auto text = MatchStatistics::Increase(*game(), static_cast<DarizeStatsEnum>(val)))
        playerHud->SetQuestInfoText(*text);
}

void GameManager::ListenToCheats(bool listen) {
    // Removing before adding keeps one subscription per event, even if listening is turned on
    // twice.
    if (!cheatHud) return;
    cheatHud->OnDebugMatchStateChanged.Remove(this, &GameManager::OnDebugMatchStateChanged);
    cheatHud->OnDebugQuestProgress.Remove(this, &GameManager::OnDebugQuestProgress);
    if (!listen) return;
    cheatHud->OnDebugMatchStateChanged.Add(this, &GameManager::OnDebugMatchStateChanged);
    cheatHud->OnDebugQuestProgress.Add(this, &GameManager::OnDebugQuestProgress);
}

Routine GameManager::End(bool wonMatch, bool dropOut) {
    GameInstance& match = *game();
    // Unsubscribed first, so that a second completion event can't run the ending again.
    match.OnGameCompleted.Remove(this, &GameManager::OnGameCompleted);
    ListenToCheats(false);
    HideServiceCourt();
    Trigger(countDown, "CancelCountdown");
    for (Part<ICharacterView>* character : {&playerView, &opponentView}) {
        (*character)->SetFollowBall(false);
        (*character)->ShowServeIndicator(false);
    }
    // CheckAndReset may still be about to show this call, and SwitchCameraToWinner hides the
    // banner, so the call gets a second.
    if (officiationMessage) co_await Seconds(1);
    bool isBattle = InBattle();
    if (isBattle && hudAnimator) hudAnimator->SetTrigger("Hide_Battle");
    StartRoutine(SwitchCameraToWinner(wonMatch));

    // In a battle, perfect means no hit points lost. Otherwise, with 7 points to win, 7:0 counts,
    // but 7:1 doesn't, nor does 3:0 when the opponent leaves.
    bool isPerfect =
        isBattle ? match.player->points() == match.player->BaseHitPoints()
                 : match.opponentScore() == 0 && match.clientScore() >= match.pointsToWin && !match.practiceGame();
    if (isPerfect) {
        co_await Seconds(0.55);
        confetti->PlayConfetti(ConfettiType::Gold);
    }
    co_await Seconds(0.25);
    if (!isBattle && hudAnimator) hudAnimator->SetTrigger("Hide");
    if (!dropOut) co_return;
    // The banner comes at least 1.75 s after the camera switch began, later than the Hide there
    // and the one in Celebrate, which would take it away.
    co_await Seconds(1.5);
    bannerMessage->ShowBanner({wonMatch ? "Opponent left!" : "You left!", !wonMatch, true});
}

Routine GameManager::SwitchCameraToWinner(bool wonMatch) {
    ShowWaitingForOpponentMessage(false);
    bannerMessage->Hide();
    StopFingerTrail(); // the result comes on top of the court
    for (Part<ICharacterView>* character : {&playerView, &opponentView}) (*character)->HideTexts();
    referees->StepAside(true);
    cameraMovement->LookAtPlayer(wonMatch || game()->gameMode == GameMode::Bullseye);
    co_await Seconds(0.5);
    co_await Celebrate(wonMatch);

    // Both lists are taken before the dialog and the report, while the match they describe is
    // still the current one.
    std::vector<int> statistics = MatchStatistics::Of(*game());
    std::vector<int> bullseyeScores = game()->BullsEyeScore;
    CustomLogger::Log("SecondaryScore", MatchStatistics::ToText(statistics));
    if (storyModeMatch) {
        // The flag is shared, so the callback may outlive this routine, and it is checked before
        // waiting in case Show calls back at once.
        auto closed = std::make_shared<bool>(false);
        storyDialog->Show(wonMatch, [closed] { *closed = true; });
        if (!*closed) co_await Until([closed] { return *closed; });
    }
    Ref<NetworkManager> session = Session(); // the host may begin the next match at once
    TellEnd(std::move(statistics), std::move(bullseyeScores));
    if (session) session->CleanUp(false);
    co_await Seconds(1);
    StopAllRoutines(); // whatever still waits for the next serve
    if (game()) game()->EndMatch();
}

void GameManager::TellEnd(std::vector<int> statistics, std::vector<int> bullseyeScores) {
    auto host = *gameInteraction::PellmarGame::instance;
    // The flag is cleared before the host is called, so a call back into TellEnd from there
    // reports nothing more. Without a host it is cleared too.
    if (std::exchange(owesEnd_, false) && host)
        host->OnGamePlayEnded(true, std::move(statistics), std::move(bullseyeScores), roundWiseAdaptiveBotId);
}

/// A touch cuts it short.
Routine GameManager::Celebrate(bool wonMatch) {
    bannerMessage->Hide(); // a call that came late
    resultSign->Show(wonMatch);
    std::optional<float> special;
    if (wonMatch) {
        environmentSfx->GameWon();
        environmentSfx->ExcitedMaleCheer();
        special = playerView->PlayNFTAnimation();
        opponentView->Lose();
    } else {
        environmentSfx->GameLose();
        special = opponentView->PlayNFTAnimation();
        playerView->Lose();
    }
    // Without a special animation this makes 5 s, with one of 3.5 s it makes 4.5 s; a battle adds
    // 5 s for its score screen.
    float seconds = special.value_or(4) + 1;
    // Forgets earlier touches. It must precede ShowScore, whose callback sets the flag and would
    // otherwise be lost if it came at once.
    continueToSubmit_ = false;
    if (InBattle()) {
        battleMode->ShowScore(true, WhileAlive(this, [this] { continueToSubmit_ = true; }));
        seconds += 5;
    }
    double until = Time().GameTime() + seconds;
    co_await Until([this, until] { return Time().GameTime() > until || continueToSubmit_; });
}

}
