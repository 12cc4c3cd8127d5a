// What the embedded game says.

#include "engine/device/Device.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/gameplay/BattlePlayModule.h"
#include "game/battle/gameplay/GamePlayAnalytics.h"
#include "game/battle/gameplay/GamePlayViewModel.h"
#include "game/battle/gameplay/LocalResults.h"
#include "game/battle/gameplay/MatchPings.h"
#include "game/battle/gameplay/ResultGate.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace battle {

using namespace gameInteraction;

namespace {

constexpr const char* WaitingForOpponent = "Waiting for your opponent to finish their game";

// UNKNOWN leaves the player's state as it is, so that a state learned earlier, say ABANDONED from
// the server, isn't lost to a report that can't tell.
void TakeState(BattleSession& session, const EmbeddedGameBattleUser& player) {
    switch (player.playerState) {
        case ZandorPlayerStatus::PLAYING:
            return session.UpdatePlayerState(PlayerState::PLAYING, player.userId);
        case ZandorPlayerStatus::ENDED:
            return session.UpdatePlayerState(PlayerState::ENDED, player.userId);
        case ZandorPlayerStatus::ABANDONED:
            return session.UpdatePlayerState(PlayerState::ABANDONED, player.userId);
        case ZandorPlayerStatus::UNKNOWN:
            return;
    }
}

}

// A report without a user id speaks of the own player. Where a case needs a value that the report
// lacks, such as a score, the case ends without effect.
void GamePlayViewModel::UpdateGameState(const GamePlayUpdate& update) {
    if (hasLeft_) return;
    // Kept from each report, whatever its kind, because SendGameEnd can run with no report at hand
    // and then sends the last figures.
    cachedPlayerStats = update.playerStats;
    cachedAdaptiveBotIds = update.adaptiveBotIds;
    std::string userId = update.userId.Or(Self());
    switch (update.update) {
        case GameUpdate::gameLoadedAndResetted:
            gameLoaded = true;
            return OnReadyToPlay();
        case GameUpdate::gameStarted:
            if (!update.eventPayLoad.IsNone()) OnPlayStarted();
            return;
        case GameUpdate::playersState:
            return OnPlayersState(update.gamePlayerState);
        case GameUpdate::timeOver:
        case GameUpdate::lifeOver:
            if (!update.score) return;
            OnScore(userId, *update.score);
            // The end isn't sent to the server here: that happens on gameEnded, or in OnScore when
            // the match is already won.
            return Post({.update = InBattleUpdate::gameOver, .message = WaitingForOpponent, .score = update.score});
        case GameUpdate::allOpponentsLeft:
            return GamePlayAnalytics::GameOver(*BattleSession, GamePlayAnalytics::OpponentAbandoned);
        case GameUpdate::remainingTime:
            if (!update.remainingTime) return;
            return GameSessionFreqUpdate.SetValue({InBattleFreqUpdate::timeUpdate, update.remainingTime});
        case GameUpdate::scoreUpdate:
            if (!update.score) return;
            OnScore(userId, *update.score);
            return link_.SendScore(userId, *update.score, update.playerStats);
        case GameUpdate::gameEnded:
            // The own end moves the state to GameCompleted, so a gameEnded that comes after it is
            // dropped, a bot's too.
            if (update.score && IsGameStarted()) OnGameEnded(userId, *update.score);
            return;
        case GameUpdate::userScoreOnGameEnd:
            if (update.eventPayLoad.IsEmpty() || GameData->IsInHouseGameSession()) return;
            // Replaces the summary of the last playersState. To count for the own end it must come
            // before gameEnded, which reads it in SendExpectedScores and HasWonOnCourt.
            embeddedGamePlayersState = FromJson<EmbeddedGameSummary>(update.eventPayLoad.Str());
            return;
        case GameUpdate::roundChanged:
            if (!update.remainingRound) return;
            return Post({.update = InBattleUpdate::roundUpdate, .remainingRound = update.remainingRound});
        case GameUpdate::embeddedGameDisconnected:
        case GameUpdate::embeddedGameMatchFailed:
            return OnEmbeddedGameLost();
        case GameUpdate::gamePlayEvent:
            if (const auto& event = update.gamePlayEvent)
                link_.SendEvent(event->userId, event->data, update.playerStats);
            return;
        case GameUpdate::showResult:
            return OnShowResult();
        case GameUpdate::setCustomData:
            if (IsGameStarted() && !update.eventPayLoad.IsEmpty()) link_.SendCustomData(update.eventPayLoad);
            return;
        default:
            return;
    }
}

void GamePlayViewModel::OnPlayStarted() {
    // With a single player in the session the state doesn't change, and the wait for the others
    // can still run out.
    if (BattleSession->gamePlayersMap.Size() > 1) {
        gamePlayState = GamePlayState::GamePlay;
        waitingTimer.End();
    }
    if (BattleSession->battleEvent->IsMultiEntryTournament()) LoadingScreen::HideGenericLoading();
}

// Scores.

bool GamePlayViewModel::IsBot(const std::string& userId) const {
    // A user whom the session doesn't know is no bot, so his scores in a summary are passed over.
    const GameSessionPlayer* player = BattleSession->gamePlayersMap.Find(userId);
    return player && player->IsBot();
}

void GamePlayViewModel::ShowScore(const std::string& userId, int32_t score) {
    // The session comes first, so that an observer who looks into it on this news finds the new
    // score.
    BattleSession->UpdateUserScore(userId, score);
    GameSessionFreqUpdate.SetValue({.update = InBattleFreqUpdate::userScoreUpdate, .userId = userId, .score = score});
}

/// Who has passed all others after their end has won, and the server may say so before his own game is over.
void GamePlayViewModel::OnScore(const std::string& userId, int32_t score) {
    ShowScore(userId, score);
    if (userId != Self() || link_.HasSentGameEnd(userId)) return;
    auto [haveFinished, bestScore] = BattleSession->HasAllOtherPlayerFinished();
    // A tie isn't enough. If the others have finished with 120 at best, an own 120 sends nothing,
    // and 121 sends the end. gamePlayState isn't touched, so the game can go on and report a
    // higher score.
    if (haveFinished && bestScore < score) SendGameEnd(userId, score);
}

void GamePlayViewModel::OnPlayersState(const Text& text) {
    if (text.IsEmpty() || !IsGameRunning()) return;
    EmbeddedGameSummary summary = FromJson<EmbeddedGameSummary>(text.Str());
    // Stored before the scores are looked at, because OnScore may send the own end, and
    // HasWonOnCourt then judges by this summary.
    embeddedGamePlayersState = summary;
    if (summary.myInfo) {
        // The check for an early win runs on what the session knew of the opponents before this
        // summary; their news is taken only below.
        OnScore(Self(), summary.myInfo->score);
        TakeState(*BattleSession, *summary.myInfo);
    }
    if (!summary.opponentArray) return;
    for (const EmbeddedGameBattleUser& opponent : *summary.opponentArray) {
        TakeState(*BattleSession, opponent);
        // Bots' scores are taken from the game. For a human opponent only the state is taken here;
        // his score comes with the server's news.
        if (IsBot(opponent.userId)) OnScore(opponent.userId, opponent.score);
    }
}

// The end.

void GamePlayViewModel::OnGameEnded(const std::string& userId, int32_t score) {
    if (userId == Self()) {
        gamePlayState = GamePlayState::GameCompleted;
        // The bots' figures go out before the own end.
        SendExpectedScores();
    }
    SendGameEnd(userId, score);
}

void GamePlayViewModel::SendExpectedScores() {
    if (!embeddedGamePlayersState || !embeddedGamePlayersState->opponentArray) return;
    for (const EmbeddedGameBattleUser& opponent : *embeddedGamePlayersState->opponentArray) {
        if (!IsBot(opponent.userId)) continue;
        if (opponent.expTime > 0 && opponent.expScore) link_.SendExpectedScore(opponent, cachedPlayerStats);
        // A bot that is still PLAYING gets no end here: with an expTime of 12 and an expScore,
        // only the expected score is sent. One that has ENDED gets both, and an ABANDONED one no
        // end.
        if (opponent.playerState == ZandorPlayerStatus::UNKNOWN || opponent.playerState == ZandorPlayerStatus::ENDED)
            SendGameEnd(opponent.userId, opponent.score);
    }
}

void GamePlayViewModel::ListenForRewards() {
    // SendGameEnd and OnGameResult both come here, in either order, and only the first call
    // subscribes.
    if (resultGate_->IsListening()) return;
    // The session must have the experience before the gate, hearing of it, opens the result.
    if (gamePlayClosure) gamePlayClosure->SubscribeToXPUpdateEvent();
    resultGate_->ListenForRewards();
}

/// By the match itself, not by what the other phone has told the server.
bool GamePlayViewModel::HasWonOnCourt() const {
    const auto& court = embeddedGamePlayersState;
    if (!court || !court->myInfo || !court->opponentArray) return false;
    // Each opponent must be strictly behind: 70 against 60 and 69 is won, 70 against 70 is not. An
    // empty list of opponents counts as won.
    return std::ranges::all_of(*court->opponentArray, [&](const EmbeddedGameBattleUser& opponent) {
        return opponent.score < court->myInfo->score;
    });
}

void GamePlayViewModel::SendGameEnd(const std::string& userId, int32_t score) {
    bool isOwn = userId == Self();
    // Listening starts before the end is sent, so that news which follows from it finds a
    // listener.
    if (isOwn) ListenForRewards();
    // The end of any player stops the pings, a bot's as well.
    pings_->Stop();
    link_.SendGameEnd(userId, score, cachedPlayerStats, cachedAdaptiveBotIds, isOwn && HasWonOnCourt());
}

void GamePlayViewModel::SendGameEndsAgain() {
    link_.SendGameEndsAgain();
    for (const auto& [userId, player] : BattleSession->gamePlayersMap)
        if (player.IsBot() && player.playerState == PlayerState::ENDED && !link_.HasSentGameEnd(userId))
            SendGameEnd(userId, player.score);
}

void GamePlayViewModel::OnEmbeddedGameLost() {
    if (!IsGameStarted()) return ActionForFindMatchMessage(gameFailed);
    if (!IsGameRunning()) return;
    // PostResult reads this state: without a result of his own, a DISCONNECTED player has lost.
    SetOwnState(PlayerState::DISCONNECTED);
    playgroundModule->HasGameEnded = true;
    PauseGame();
    link_.Unsubscribe();
}

/// The match server may be gone, and not the player's network. One that hasn't begun has no result.
void GamePlayViewModel::OnShowResult() {
    if (gamePlayState == GamePlayState::Waiting) return ActionForFindMatchMessage(gameFailed);
    if (resultGate_->Force()) return;
    bool isOffline = Device::Current->reachability == Reachability::NotReachable;
    // With nothing to force from the gate, the result list is made on the device, and the network
    // decides whether it says INTERNET_DISCONNECTED or AWAITING_RESULT. TakeResult isn't run on
    // this way, so no gameResult is posted.
    BattleSession->SetLocalResultList(
        LocalResults(*BattleSession, isOffline ? GameResult::INTERNET_DISCONNECTED : GameResult::AWAITING_RESULT));
    GamePlayAnalytics::GameOver(*BattleSession, GamePlayAnalytics::ResultReceived);
    GoToResult();
}

}
