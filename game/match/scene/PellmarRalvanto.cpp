/*
 * Turns the host's requests into a running match or tutorial and reports back when it can begin or
 * has failed. A match passes from SetupGame through ReadSettings and StartMatch, which chooses a
 * networked, bullseye or bot game, to ReportReady, which polls until the scene's GameReady signal
 * has set gameReady_. The tutorial loads its data first, then waits for the same signal in
 * ReportTutorial. Both run under setup_, so a new request stops the one still pending. BeginSetup
 * has to come before the scene is told to start, because it clears the flag and subscribes to the
 * signal.
 */
#include "game/match/scene/PellmarRalvanto.h"

#include "engine/animation/AnimatorController.h"
#include "engine/input/Screen.h"
#include "engine/net/NetworkPeer.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/platform/CloudPlatform.h"
#include "game/core/platform/CrashReporter.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearModelInfo.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

using character::CharacterDataHandler;
using gameInteraction::GameplayMode;
using gameInteraction::MatchInfo;

namespace {

GameManager* Scene() { return (*GameManager::Instance).Get(); }

void ReportMissingScene() { (*CloudPlatform::Current)->Crashes().Record("NonFatal : GameManager is null"); }

}

// A match.

void PellmarRalvanto::SetupGame(const MatchInfo& gameInfo) {
    NetworkManager::ConnectionToken = gameInfo;
    CustomLogger::Log("GamePlay", "PellmarRalvanto :: SetupGame is called");
    if (!Scene()) {
        ReportMissingScene();
        OnMatchFailed();
        return;
    }
    GameManager& scene = *Scene();
    scene.matchCanStart = false;
    scene.userName = gameInfo.myInfo ? gameInfo.myInfo->userName : "";
    scene.gameServerAddress = gameInfo.gameServerAddress.Str();
    BeginSetup();
    // Cleared before reading, so settings that fail to parse leave none behind instead of those of
    // the last match; StartMatch then sets up a match without them.
    gameSpecificData_.reset();
    try {
        ReadSettings(gameInfo);
    } catch (const std::exception& error) {
        LogError("Error while trying to deserialize game specific config:\n{}", error.what());
    }
    setup_.Stop();
    StartRoutine(setup_, ReportReady(StartMatch(gameInfo)));
}

void PellmarRalvanto::ReadSettings(const MatchInfo& gameInfo) {
    if (gameInfo.gameSpecificConfigJson.IsEmpty()) {
        // When the host sends no settings, only a story match gets some. Other matches return
        // below with none and leave the court as it is.
        if (gameInfo.IsStoryMode) gameSpecificData_ = (*CurrentStoryStage)();
        if (!gameSpecificData_) return;
        gameSpecificData_->bullsEye = false;
        gameSpecificData_->IsStoryMode = true;
        MatchmakingRevealComplete = true;
    } else {
        gameSpecificData_ = FromJson<RalvantoGameSpecificData>(gameInfo.gameSpecificConfigJson.Str());
        gameSpecificData_->IsStoryMode = false;
    }
    EnvironmentManager* environment = Scene()->environmentManager.Get();
    if (!environment) return;
    const auto& bullseye = gameSpecificData_->bullsEyeMatchData;
    // The bullseye court is tried first; when it is missing or refused, the general court index
    // applies.
    if (!bullseye || !environment->SetCourt(bullseye->courtIndex)) environment->SetCourt(gameSpecificData_->courtIndex);
}

// The order of the cases matters: a real opponent outside an asynchronous match wins over bullseye
// settings, and bullseye wins over a bot match. The result tells ReportReady whether it must also
// wait for the connection.
PellmarRalvanto::Kind PellmarRalvanto::StartMatch(const MatchInfo& gameInfo) {
    bool isBattle = gameSpecificData_ && gameSpecificData_->battleMatchData;
    GameMode mode = isBattle ? GameMode::Battle : GameMode::Normal;
    bool isAsync = gameInfo.gameplayMode == GameplayMode::AsyncMultiPlayer;
    if (!gameInfo.Opponents().empty() && !gameInfo.FirstOpponent().IsBot() && !isAsync) {
        Scene()->PlayersReady(mode, gameSpecificData_);
        return Kind::Networked;
    }
    if (gameSpecificData_ && gameSpecificData_->bullsEye) {
        Scene()->StartBullseyeMatch(gameSpecificData_->bullsEyeMatchData.value_or(BullseyeMatch()),
                                    gameInfo.gameplayMode == GameplayMode::SinglePlayer);
        return Kind::Local;
    }
    std::string name = isAsync ? CharacterDataHandler::GetCharacterName(gameInfo.difficultyLevel).Str()
                               : gameInfo.FirstOpponent().userName;
    Scene()->StartBotMatch(name, mode, gameSpecificData_);
    return Kind::Local;
}

// Polls about ten times a second for some 15 seconds of real time. The deadline is checked before
// readiness, so a game that gets ready during the wait that passes it still fails.
Routine PellmarRalvanto::ReportReady(Kind kind) {
    double deadline = Time().realTime + 15;
    while (true) {
        co_await RealSeconds(0.1);
        if (Time().realTime > deadline) {
            Scene()->CleanUp(true);
            // Otherwise a scene that gets ready after the failure was reported would still call
            // GameReady, which changes the game's values.
            Scene()->GameReady.Remove(this, &PellmarRalvanto::GameReady);
            OnMatchFailed();
            co_return;
        }
        // The host may choose it while the match is set up.
        auto& opponent = MatchSetup::Current->opponentChamp;
        if (!opponent) opponent = *CharacterDataHandler::OpponentCharacter;
        // An asynchronous match may be played before anybody is found, and a story stage may name no champ.
        const MatchInfo& info = *NetworkManager::ConnectionToken;
        if (!opponent && (info.gameplayMode == GameplayMode::AsyncMultiPlayer || info.IsStoryMode))
            opponent = MatchSetup::Current->selectedChamp;
        // A local game needs only the scene's signal; a networked one must also be connected. A
        // missing opponent champ doesn't hold up the start.
        if (gameReady_ && (kind == Kind::Local || Network().IsConnectedClient())) break;
    }
    OnRestartCompletion();
    Screen::Current->neverSleeps = true;
}

void PellmarRalvanto::BeginSetup() {
    MatchSetup::Current->selectedChamp = *CharacterDataHandler::SelectedCharacter;
    MatchSetup::Current->opponentChamp = *CharacterDataHandler::OpponentCharacter;
    gameReady_ = false;
    // Removed before it is added, so a setup that follows an unfinished one doesn't leave two
    // subscriptions.
    Scene()->GameReady.Remove(this, &PellmarRalvanto::GameReady);
    Scene()->GameReady.Add(this, &PellmarRalvanto::GameReady);
}

// Runs once per setup, as it unsubscribes itself. The flag is set before the session is looked
// for, so a game without one still counts as ready; only the overriding of its values is skipped.
void PellmarRalvanto::GameReady() {
    gameReady_ = true;
    Scene()->GameReady.Remove(this, &PellmarRalvanto::GameReady);
    NetworkManager* session = (*NetworkManager::Instance).Get();
    if (!session) return;
    int wanted = gameSpecificData_ ? gameSpecificData_->PointsToWin : 0;
    uint8_t timeouts = maxServeTimeouts;
    if (NetworkManager::ConnectionToken->isFue && Network().IsHost()) { // a person plays by the event's values
        wanted = GameServices::RemoteConfig().GetInt("fue_points_to_win", 0);
        timeouts = maxServeTimeoutsOfNewPlayer;
    }
    // Zero or less keeps the target that the game already has: with 0 wanted and a game set to 7,
    // 7 is passed again; with 11 wanted, 11 is.
    session->SetGameValues(wanted > 0 ? wanted : session->game->pointsToWin, timeouts);
    CustomLogger::Log("GamePlay", Fill("Overriding points to win: {0}, max serve timeouts: {1}",
                                       session->game->pointsToWin, timeouts));
}

void PellmarRalvanto::StartGamePlay(const std::vector<std::string>&) {
    CustomLogger::Log("GamePlay", "PellmarRalvanto :: StartGamePlay");
    if (!Scene()) return ReportMissingScene();
    Scene()->matchCanStart = true;
    OnGamePlayStarted("0");
}

void PellmarRalvanto::CleanUp(bool matchMakingFailed) {
    if (Scene()) Scene()->CleanUp(matchMakingFailed);
    // After failed matchmaking the session object stays; otherwise its owner is destroyed along
    // with the match.
    if (auto session = *NetworkManager::Instance; session && !matchMakingFailed) Destroy(Ref(&session->Owner()));
}

// An id other than the local user's gets the opponent's score, even an unknown one. Negative
// scores count as 0, and so does a game that isn't there.
int PellmarRalvanto::CalculateScore(const std::string& userId) {
    NetworkManager* session = (*NetworkManager::Instance).Get();
    if (!session || !session->game) return 0;
    const auto& me = (*NetworkManager::ConnectionToken).myInfo;
    bool isMe = me && me->userId == userId;
    return std::max(isMe ? session->game->clientScore() : session->game->opponentScore(), 0);
}

void PellmarRalvanto::OnNewMatchClicked() { Network().Stop(); }

void PellmarRalvanto::GameLoaded(const gameInteraction::PellmarGameData& gameData) {
    loadedScene = gameData.sceneAddress;
    instance = this;
}

void PellmarRalvanto::UpdatePingDetail(int pingValue, bool isLocalPlayerPing, int totalPingRequests) {
    if (!Scene()) return;
    Scene()->TotalPingRequests = totalPingRequests;
    Scene()->OnPingValueRecieved(pingValue, isLocalPlayerPing);
}

void PellmarRalvanto::onPlayerAbandoned(const std::string& userId) {
    PellmarGame::onPlayerAbandoned(userId);
    if (Scene()) Scene()->onPlayerAbandoned();
}

void PellmarRalvanto::OnResultScreenShown() {
    if (Scene()) Scene()->ShowMenu();
}

void PellmarRalvanto::OnDestroyed() { Network().Stop(); }

// The tutorial.

void PellmarRalvanto::LoadTutorial(const gameInteraction::TutorialInfo&) {
    setup_.Stop();
    StartRoutine(setup_, StartTutorial());
}

Routine PellmarRalvanto::StartTutorial() {
    // Shared with the callback, which may still come after this routine was stopped and its locals
    // are gone.
    auto fetched = std::make_shared<bool>(false);
    character::CharactersModelInfoUseCase::Instance()->FetchCharacterWithMetadata(
        [fetched](int64_t) { *fetched = true; });
    // There is no time limit here: the routine stays at this point until both the characters and
    // the gear templates have arrived.
    co_await Until([fetched] { return *fetched && *gear::GearModelInfo::AreAllTemplatesDataLoaded; });
    co_await CharacterDataHandler::WaitForChamps(); // the network may just be gone
    co_await CharacterDataHandler::LoadCharacterOptions();
    CharacterDataHandler::LoadBotConfig();
    if (!Scene()) {
        ReportMissingScene();
        OnTutorialLoadFailed();
        co_return;
    }
    BeginSetup();
    // A new player has met no opponent yet.
    MatchSetup& setup = *MatchSetup::Current;
    if (!setup.opponentChamp) setup.opponentChamp = setup.selectedChamp;
    ITutorial::Callbacks callbacks;
    callbacks.onLoaded = WhileAlive(this, [this] { StartRoutine(setup_, ReportTutorial()); });
    callbacks.onComplete = WhileAlive(this, [this] {
        CleanUp(false);
        Network().Stop();
        OnTutorialCompleted();
    });
    callbacks.onSkip = WhileAlive(this, [this] { OnTutorialSkipped(); });
    callbacks.onAction = WhileAlive(this, [this](bool correct, int view) { OnTutorialAction(correct, view); });
    callbacks.onNextStep = WhileAlive(this, [this](int view) { OnTutorialNextStep(view); });
    Scene()->StartFTUE(std::move(callbacks));
}

// Waits up to about 45 seconds. The flag is read again after the loop, so a scene that got ready
// during the last pause still counts, unlike in ReportReady.
Routine PellmarRalvanto::ReportTutorial() {
    double deadline = Time().realTime + 45;
    while (!gameReady_ && Time().realTime <= deadline) co_await RealSeconds(0.1);
    if (!gameReady_) {
        OnTutorialLoadFailed();
        co_return;
    }
    Screen::Current->neverSleeps = true;
    AudioManager::Instance()->FadeOutMusic();
    OnTutorialLoaded();
}

// What others ask.

std::string PellmarRalvanto::GetDecodedScore(std::optional<int> score) {
    if (!score) return " - ";
    // The rule at the end would show 0 as "0 - 9".
    if (*score == 0) return "0 - 0";
    // The rule below would give "7 - 8" here.
    if (*score == 71) return "8 - 6";
    if (*score == 61) return "6 - 8";
    // The tens are the first score, and the second is 9 less the units: 94 gives 9 and 9 - 4, so
    // "9 - 5".
    return Fill("{0} - {1}", *score / 10, 9 - *score % 10);
}

std::string PellmarRalvanto::GetNFTAnimationName(const std::string& attributeData) {
    const auto& maps = *character::CharacterDataHandler::NFTAttributeMaps;
    return maps ? character::NFTAttributeMapping::ValueOf(maps->AnimationMapping, attributeData) : "";
}

float PellmarRalvanto::GetAnimationLength(const AnimatorController* animController, const std::string& animState) {
    if (animController)
        for (const AnimationClip& clip : animController->clips)
            if (clip.name == animState) return clip.length;
    return 4;
}

std::string PellmarRalvanto::BotPictureUrl(int level) {
    // The picture is named after the champ's index, not the bot's level, so levels with the same
    // champ share one.
    std::string file = ToText(CharacterDataHandler::GetBotCharacterIndex(level)) + ".png";
    return Fill(Constant::IMAGE_URL_LINK_3_PARAM(), "assets/ralvanto", "bots", file);
}

}
