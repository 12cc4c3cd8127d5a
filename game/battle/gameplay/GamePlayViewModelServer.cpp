// What the session's server says.

#include "game/battle/flow/BattlePopUps.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/gameplay/BattlePlayModule.h"
#include "game/battle/gameplay/GamePlayAnalytics.h"
#include "game/battle/gameplay/GamePlayViewModel.h"
#include "game/battle/gameplay/MatchPings.h"
#include "game/battle/gameplay/ResultGate.h"
#include "game/battle/gameplay/data/PingUpdate.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Reporter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/messaging/LSMessageService.h"

namespace battle {

using Command = GPResponseCommandType;

namespace {

// A ping comes as a command of its own or under this key inside a game event. OnOwnPing writes the
// key and OnPlayerNews looks for it, so both must use the same one.
constexpr const char* PingKey = "PING_UPDATE";

/// None for what can't be read.
template <class T, class Source>
std::optional<T> Read(const Source& source) try {
    // The try spans the whole function, so a JsonError from the parsing ends as a warning and an
    // empty result. Other exceptions pass through to the caller.
    return FromJson<T>(source);
} catch (const JsonError& error) {
    CustomLogger::LogWarning("GameSession", Fill("A message can't be read: {0}", error.what()));
    return std::nullopt;
}

/// None also for one that carries nothing.
template <class Response>
std::optional<Response> ReadWithData(const Json& message) {
    std::optional<Response> response = Read<Response>(message);
    // Whoever gets a response from here may dereference its data without asking again.
    return response && response->data ? response : std::nullopt;
}

const char* MessageFor(GameResult result) {
    if (result == GameResult::LOSE) return "You Lost";
    if (result == GameResult::TIE) return "Game Tied";
    // Other results, such as AWAITING_RESULT, have no text.
    return result == GameResult::WIN ? "You Won" : "";
}

void NoteEntry(const BattleSession& session, const tournament::Tournament& tournament) {
    const auto& standings = tournament.AsyncPlayerResultDataList;
    // Lines without a UserModel are skipped. If no line is the own one, nothing is noted.
    auto own =
        std::ranges::find_if(standings, [](const auto& line) { return line.UserModel && line.UserModel->IsSelf(); });
    if (own != standings.end()) session.NoteEntry(own->LatestEntryFeeIndex);
}

}

void GamePlayViewModel::OnMessageReceived(const std::string& text) {
    std::optional<Json> message = Read<Json>(text);
    if (hasLeft_ || !message) return;
    std::string name = (*message)["command"].AsText();
    // Session commands are tried first, so a name that were in both enums would go to
    // OnSessionCommand. A name in neither is dropped silently.
    if (auto command = ParseEnum<Command>(name)) return OnSessionCommand(*command, *message);
    if (auto command = ParseEnum<MMCommandType>(name)) OnMatchmakingCommand(*command, *message);
}

void GamePlayViewModel::OnSessionCommand(Command command, const Json& message) {
    switch (command) {
        case Command::GAME_START:
            return OnGameStart(message);
        case Command::GAME_RESULT:
            return OnGameResult(message);
        case Command::GAME_RECONNECTION_TIMEOUT:
            return;
        case Command::WALLET_DEBIT_FAILED:
            return OnWalletDebitFailed();
        case Command::FIND_MATCH:
            return ActionForFindMatchMessage(false);
        case Command::PING_UPDATE:
            if (auto ping = Read<PingUpdate>(message)) OnPingOf(ping->userId, ping->pingValue);
            return;
        // Noted for the analytics before the message is read, then handled like the other news of
        // a player.
        case Command::OPPONENT_DC:
            CustomLogger::Log("LS says: Opponent Disconnected !");
            GamePlayAnalytics::GameOver(*BattleSession, GamePlayAnalytics::OpponentAbandoned);
            [[fallthrough]];
        case Command::SCORE_CHANGE:
        case Command::PLAYER_GAME_END:
        case Command::GAME_EVENT:
            auto news = ReadWithData<GamePlayResponse<UserUpdateResponse>>(message);
            // Without a user id there is nobody to whom the news could be applied.
            if (news && !news->data->userId.IsEmpty()) OnPlayerNews(command, *news->data);
    }
}

void GamePlayViewModel::OnMatchmakingCommand(MMCommandType command, const Json& message) {
    using enum MMCommandType;
    if (command != MATCH_FOUND && command != PLAY_ASYNC && command != PARTIAL_MATCH_FOUND) return;
    auto response = ReadWithData<MatchmakingResponse<MatchFoundResponse>>(message);
    if (!response) return;
    // The session must have the match before the set-up below and before its players are posted.
    BattleSession->UpdateMatchResponse(*response);
    // Until the match is complete the screen gets the greatest possible number: with a maximum of
    // 4 and three players matched, a partial match posts 4, a final one 3.
    int32_t playerCount = GameData->GetMaxPlayer();
    // A partial match leaves the timer and the matchmaking subscription alone, so that further
    // players can still be announced. For a final one the timer is ended first, so that the wait
    // can't expire on a match that has been found.
    if (command != PARTIAL_MATCH_FOUND) {
        waitingTimer.End();
        link_.UnsubscribeMatchmaking();
        SetUpGame();
        SetUpGameSessionServer();
        playerCount = static_cast<int32_t>(BattleSession->matchPlayers.size());
    }
    // PLAY_ASYNC is set up like a found match, yet the screen hears of it as partialMatchUpdate.
    Post({.update = command == MATCH_FOUND ? InBattleUpdate::matchFound : InBattleUpdate::partialMatchUpdate,
          .playerCount = playerCount,
          .players = BattleSession->matchPlayers});
}

// The start.

/// It may come again, as the answer to the GAME_READY of a new connection.
void GamePlayViewModel::OnGameStart(const Json& message) {
    if (hasStartCome_) return;
    (*OnMatchStart)();
    if (auto start = ReadWithData<GamePlayResponse<SessionStartResponse>>(message)) {
        // Set only once the start could be read, so an unreadable one doesn't shut out the next.
        hasStartCome_ = true;
        // The session takes in the start before the screen receives it with viewSetUp.
        BattleSession->OnGameStartCommandReceived(*start);
        Post({.update = InBattleUpdate::viewSetUp, .battleSession = BattleSession});
        StartGameCommandReceived();
    }
    gameContent::StaticDataUseCase::Instance()->FetchEntryFeeData();
}

void GamePlayViewModel::StartGameCommandReceived() {
    BattleSession->battleBiData.GameStartTime = static_cast<int32_t>(TimeUtility::GetServerTime());
    // Other games reach GamePlay only when they report gameStarted, in OnPlayStarted.
    if (GameData->IsInHouseGameSession()) gamePlayState = GamePlayState::GamePlay;
    // The module may call back later, and WhileAlive keeps the call from reaching a model that is
    // gone.
    playgroundModule->StartGamePlay(WhileAlive(
        this, [this] { Post({.update = InBattleUpdate::showStartPlaying, .totalTime = GameData->Duration()}); }));
    GamePlayAnalytics::GameStarted(*BattleSession);
    ReaderWriter::SaveData(Constant::LAST_PLAYED_BATTLE, ToText(BattleSession->battleEvent->id));
    if (MatchPings::AreWanted(*BattleSession))
        pings_->Start(BattleSession->gameServerAddress, WhileAlive(this, &GamePlayViewModel::OnOwnPing));
}

void GamePlayViewModel::OnWalletDebitFailed() {
    // Matchmaking is dropped before the match is failed, and the player is told last.
    link_.UnsubscribeMatchmaking();
    FailMatch(false);
    Reporter::SaveAutoLogs(Reporter::WALLET_DEBIT_FAILED);
    ShowEntryFailed();
}

// The other players.

void GamePlayViewModel::OnPlayerNews(Command command, const UserUpdateResponse& news) {
    if (command == Command::OPPONENT_DC) {
        // The state is set before the screen and the game are told, so that both find the player
        // gone if they ask the session.
        BattleSession->UpdatePlayerState(PlayerState::ABANDONED, news.userId);
        Post({.update = InBattleUpdate::opponentLeft, .userId = news.userId});
        playgroundModule->onPlayerAbandoned(news.userId);
    } else if (command == Command::GAME_EVENT) {
        playgroundModule->UpdateGamePlayEvent(news.userId, news.gamePlayData);
        // Events without the key aren't parsed at all; Read would log a warning for each one that
        // isn't a map of numbers.
        if (news.gamePlayData->find(PingKey) == std::string::npos) return;
        auto figures = Read<OrderedMap<std::string, int32_t>>(news.gamePlayData.Str());
        if (const int32_t* ping = figures ? figures->Find(PingKey) : nullptr) OnPingOf(news.userId, *ping);
    } else {
        // Both remaining commands carry a score. It is only shown: if the own player leads with 90
        // when the last opponent ends with 80, the early win is noticed at the next own score, in
        // OnScore.
        ShowScore(news.userId, news.score);
        if (command == Command::PLAYER_GAME_END) BattleSession->UpdatePlayerState(PlayerState::ENDED, news.userId);
    }
}

void GamePlayViewModel::OnPingOf(const Text& userId, int32_t milliseconds) {
    // The own ping is shown by OnOwnPing, so one that comes back from the server is ignored.
    if (userId != Self()) playgroundModule->UpdatePingDetail(milliseconds, false, pings_->totalPingRequests);
}

void GamePlayViewModel::OnOwnPing(int32_t milliseconds) {
    // A negative figure is no sign of life, but it is still sent and shown below. During a pause
    // the sign of life counts, and nothing is sent.
    if (milliseconds >= 0) messaging::LSMessageService::Instance()->OnSignOfLife();
    if (pauseTime) return; // whoever tells of the match plays on, for the server
    link_.SendEvent(Self(), Json().Set(PingKey, milliseconds).ToString());
    playgroundModule->UpdatePingDetail(milliseconds, true, pings_->totalPingRequests);
}

// The result.

void GamePlayViewModel::OnGameResult(const Json& message) {
    if (BattleSession->IsAsyncTournament()) {
        auto standings = ReadWithData<GamePlayResponse<tournament::Tournament>>(message);
        if (!standings) return;
        ListenForRewards();
        // The gate decides when this runs, perhaps long after the message is gone, so the
        // standings are captured by value. Unlike the other branch, this one posts no gameResult.
        return resultGate_->Hold(WhileAlive(this, [this, standings] {
            TakeResult();
            BattleSession->UpdateResultForTournament(*standings);
            if (BattleSession->battleEvent->IsMultiEntryTournament()) NoteEntry(*BattleSession, *standings->data);
            GoToResult();
        }));
    }
    auto result = ReadWithData<GamePlayResponse<SessionEndResponse>>(message);
    // Checked before listening starts, so a result without summaries changes nothing.
    if (!result || !result->data->sessionSummaries) return;
    ListenForRewards();
    resultGate_->Hold(WhileAlive(this, [this, result] {
        TakeResult();
        // PostResult asks the session for the result, so the session has to take it in first.
        BattleSession->UpdateGameResult(*result);
        PostResult();
        GoToResult();
    }));
}

void GamePlayViewModel::TakeResult() {
    GamePlayAnalytics::GameOver(*BattleSession, GamePlayAnalytics::ResultReceived);
    // From here on IsGameStarted is false, and a late gameEnded from the game is ignored.
    gamePlayState = GamePlayState::ResultAvailable;
    PauseGame();
}

/// A player who was gone has lost, also when the result doesn't name him.
void GamePlayViewModel::PostResult() {
    std::optional<GameResult> result = BattleSession->GetCurrentResult();
    const GameSessionPlayer* me = BattleSession->getMyGameState();
    bool wasGone = me && (me->playerState == PlayerState::ABANDONED || me->playerState == PlayerState::DISCONNECTED);
    // Fills only a gap: a DISCONNECTED player without a result gets LOSE, but a TIE that the
    // session has for him stands. If he was still PLAYING and has no result, nothing is posted.
    if (!result && wasGone) result = GameResult::LOSE;
    if (result) Post({.update = InBattleUpdate::gameResult, .message = MessageFor(*result), .result = result});
}

}
