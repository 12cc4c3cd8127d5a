/*
 * Stands between a game and its host. Reports go out through Tell to the current MessageHandler,
 * while the match, the loaded scene and the round counters are held in shared state. The match has
 * to be set, as Restart does, before scores or player states are asked for, since those calls
 * throw without it. When play ends, GetPlayersState turns the match into a summary with ranks and
 * scores, and OnGamePlayEnded passes the results on. Separately, OnFrame drives the remote manager
 * that Initialize built.
 */
#include "game/common/gameInteraction/PellmarGame.h"

#include "engine/text/ToText.h"
#include "game/common/gameInteraction/IPellmarGameMessageListener.h"
#include "game/common/gameInteraction/InGameConfigs.h"

namespace gameInteraction {

namespace {

using Host = IPellmarGameMessageListener;

// Two separate packs, because the types of the arguments needn't equal those of the parameters: a
// std::string is passed where the host's method takes const std::string&, and a single pack would
// fail to deduce.
template <class... Params, class... Args>
void Tell(void (Host::*report)(Params...), const Args&... args) {
    // Without a handler the report is dropped, so a game can run with no host.
    if (Host* host = (*PellmarGame::MessageHandler).Get()) (host->*report)(args...);
}

// Serves as a check too: it throws when there is no match or the match lacks the own player.
const std::string& OwnUserId() {
    const auto& match = *PellmarGame::pellmarGameInfo;
    if (!match || !match->myInfo) throw std::logic_error("the game has no match yet");
    return match->myInfo->userId;
}

}

void PellmarGame::resetRoundCount(int roundCount) {
    // Values below 1 mean no limit and are stored as -1, for which IsAllRoundOver stays false.
    maxRoundCount = roundCount < 1 ? -1 : roundCount;
    currentRoundCount = 0;
}

// Rounds are counted when they start, so with a maximum of 3 this is true from the start of the
// third round, not from its end.
bool PellmarGame::IsAllRoundOver() { return *maxRoundCount >= 1 && *currentRoundCount >= *maxRoundCount; }

void PellmarGame::Initialize() {
    // The host hears of the game first, so during this call the manager isn't built yet.
    Tell(&Host::RegisterPellmarGame, Ref<PellmarGame>(this));
    instance = this;
    remoteGameManager = BuildManager();
}

std::shared_ptr<INonGameSpecificCommandHandler> PellmarGame::BuildManager() {
    switch (GetGameArchetype()) {
        case GameArchetype::RemoteEventBased:
            return createRemoteEventBasedGameManager();
        case GameArchetype::GenericRemote:
            return createGenericGameManager();
        default:
            // An object that does nothing rather than null, so that OnFrame can tell a game
            // without remote play from one not yet initialized.
            return std::make_shared<NullRemoteGameManager>();
    }
}

std::shared_ptr<INonGameSpecificCommandHandler> PellmarGame::createRemoteEventBasedGameManager() {
    // Ends Initialize with an exception rather than letting a remote game run on without a
    // manager.
    throw std::logic_error("createRemoteEventBasedGameManager is not implemented");
}
std::shared_ptr<INonGameSpecificCommandHandler> PellmarGame::createGenericGameManager() {
    throw std::logic_error("createGenericGameManager is not implemented");
}

// Null when there is no manager or it is of another kind. The game keeps ownership.
IRemoteEventBasedGameManager* PellmarGame::getRemoteEventBasedGameManager() const {
    return dynamic_cast<IRemoteEventBasedGameManager*>(remoteGameManager.get());
}

void PellmarGame::OnFrame() {
    if (!remoteGameManager) return;
    float dt = Time().FrameTime();
    remoteGameManager->OnRawUpdate(dt);
    frameTimes_ += dt;
    // Measured from the last whole second, so late frames don't add up: a tick at 1.02 stores 1,
    // and the next is due at 2.0. A long frame gives one tick, however many seconds it spans: from
    // 1.5 to 4.2 there is one, and 4 is stored.
    if (frameTimes_ - static_cast<float>(lastFireSec_) < 1.0f) return;
    lastFireSec_ = static_cast<int>(frameTimes_);
    remoteGameManager->OnRepeatingTimerTick();
}

// Throws when the match isn't set.
void PellmarGame::EvaluateScore() { OnUpdateScoreAsync(CalculateScore(OwnUserId())); }

// Ping values are ignored here; the casts just keep the compiler from warning about unused
// parameters.
void PellmarGame::UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) {
    (void)pingValue, (void)isLocalPlayerPing, (void)totalPingRequests;
}

void PellmarGame::GameLoadComplete(const PellmarGameData& data) {
    // Set before GameLoaded runs, so that code called from there sees this scene. GetPlayersState
    // uses it later to find the scene's settings.
    loadedScene = data.sceneAddress;
    instance = this;
    GameLoaded(data);
}

void PellmarGame::Restart(const MatchInfo& gameInfo) {
    CustomLogger::Log("PellmarGame", WriteJson(gameInfo));
    // Stored before the setup, so that methods called during it read the new match.
    pellmarGameInfo = gameInfo;
    SetupGame(gameInfo);
}

void PellmarGame::OnRestartCompletion() { Tell(&Host::OnRestartCompletion); }
void PellmarGame::NotifyLogging(const std::string& log, bool forced) { Tell(&Host::NotifyLogging, log, forced); }
void PellmarGame::ShowResultScreen() { Tell(&Host::ShowResultScreen); }
void PellmarGame::OnUpdateScore(int score) { Tell(&Host::OnUpdateScore, score); }
void PellmarGame::OnUpdateScoreAsync(int score) { Tell(&Host::OnUpdateScoreAsync, score); }
void PellmarGame::OnUpdateBotScore(const std::string& userId, int score) {
    Tell(&Host::OnUpdateBotScore, userId, score);
}
void PellmarGame::OnBotGamePlayEnded(const std::string& userId, int score) {
    Tell(&Host::OnBotGamePlayEnded, userId, score);
}
void PellmarGame::OnMatchFailed() { Tell(&Host::OnMatchFailed); }
void PellmarGame::OnDisconnected() { Tell(&Host::OnDisconnected); }
void PellmarGame::OnTutorialLoaded() { Tell(&Host::OnTutorialLoaded); }
void PellmarGame::OnTutorialLoadFailed() { Tell(&Host::OnTutorialLoadFailed); }
void PellmarGame::OnTutorialSkipped() { Tell(&Host::OnTutorialSkipped); }
void PellmarGame::OnTutorialCompleted() { Tell(&Host::OnTutorialCompleted); }
void PellmarGame::OnTutorialAction(bool correctAction, int viewNum) {
    Tell(&Host::OnTutorialAction, correctAction, viewNum);
}
void PellmarGame::OnTutorialNextStep(int viewNum) { Tell(&Host::OnTutorialNextStep, viewNum); }
void PellmarGame::OnCustomDataUpdate(const std::string& data) { Tell(&Host::OnCustomDataUpdate, data); }
void PellmarGame::OnGamePlayEvent(const std::string& data) { Tell(&Host::OnGamePlayEvent, data); }

void PellmarGame::OnGamePlayStarted(const std::string& payload) {
    // Counted before the host is told, so a host that asks IsAllRoundOver during the call gets an
    // answer that includes this round.
    ++*currentRoundCount;
    Tell(&Host::OnGamePlayStarted, payload);
}

void PellmarGame::OnGamePlayEnded(bool sendState, std::vector<int> stats, std::vector<int> bullsEyeScore,
                                  const std::vector<std::string>& adaptiveBotIdList) {
    CustomLogger::Log("PellmarGame", "OnGamePlayEnded " + ToText(sendState));
    // Comes first because it throws without a match; the lines below rely on both the match and
    // myInfo being there.
    EmbeddedGameSummary summary = GetPlayersState(EndTrigger::COMPLETE);
    if (sendState && (*pellmarGameInfo)->gameplayMode != GameplayMode::SinglePlayer) OnPlayersStateUpdated(summary);
    PlayerStats = std::move(stats);
    BullsEyeScore = std::move(bullsEyeScore);
    // The stats go out from the member, since the parameter has been moved from. The host gets
    // them before the end of play.
    Tell(&Host::OnPlayerStatsRecieved, PlayerStats, adaptiveBotIdList);
    Tell(&Host::OnGamePlayEnded, summary.myInfo->score);
}

void PellmarGame::OnPlayersStateUpdated(const EmbeddedGameSummary& summary) {
    Tell(&Host::OnPlayerStateUpdated, summary);
}
void PellmarGame::OnPlayersStateUpdated() { OnPlayersStateUpdated(GetPlayersState(EndTrigger::COMPLETE)); }

// Builds the summary with score 0 and rank -1 for each player, then fills in ranks, then scores.
// The order matters, because ranked games derive the score from the rank.
EmbeddedGameSummary PellmarGame::GetPlayersState(EndTrigger endTrigger) {
    // Called for its check alone: it throws before the match is dereferenced below.
    OwnUserId();
    EmbeddedGameSummary summary(&**pellmarGameInfo, ZandorGameStatus::ENDED, endTrigger, 0);
    // Pointers into the summary let the own player and the opponents share the loops below. They
    // hold as long as opponentArray isn't resized.
    std::vector<EmbeddedGameBattleUser*> players{&*summary.myInfo};
    for (auto& opponent : *summary.opponentArray) players.push_back(&opponent);

    auto ranks = GetUserIdToRankMap();
    if (!ranks) engine::LogWarning("userIdToRank map null");
    // A player missing from the map keeps rank -1, as does everyone when there is no map.
    for (EmbeddedGameBattleUser* player : players)
        if (ranks && ranks->contains(player->userId.Str())) player->rank = ranks->at(player->userId.Str());

    const InGameConfig* config = InGameConfigs::GetInGameConfig((*loadedScene).Str());
    // A scene without settings is treated as a scored game.
    bool isRanked = config && config->nonScoreGame;
    for (EmbeddedGameBattleUser* player : players) {
        if (!isRanked)
            player->score = CalculateScore(player->userId.Str());
        else if (player->rank != -1)
            player->score = ConvertRankToScore(player->rank, static_cast<int>(players.size()));
    }
    return summary;
}

// Empties the per-round lists but leaves the round counters alone; resetRoundCount handles those.
void PellmarGame::ResetRoundBasedData() {
    TimeOfEachRoundPlayed.clear();
    ScoresOfEachRoundPlayed.clear();
    LostReasonsOfPlayedRound.clear();
    BallsOfPlayedRound.clear();
    RoundResults.clear();
}

}
