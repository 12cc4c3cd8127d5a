// From the host's wish for a match to its first serve.

#include "game/character/model/References.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/LoadCharacters.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/match/scene/SeasonHighscore.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

// Only the tutorial switches to this court; GameMode::Practice leaves StartLocalMatch before that
// step and keeps the court chosen earlier.
constexpr int practiceCourt = 6;

// ConnectionToken must be set before a match starts, because it is dereferenced here without a
// check.
const gameInteraction::MatchInfo& Token() { return *NetworkManager::ConnectionToken; }

// Without myInfo the picture address is empty.
std::string PlayerPicture() { return Token().myInfo ? Token().myInfo->profileUrl.Str() : ""; }

}

void GameManager::StartBotMatch(std::string botName, GameMode gameMode, std::optional<RalvantoGameSpecificData> data) {
    opponentHud->SetActive(true);
    // Only a botID of -1 is replaced by the debug one; a botID of 3 stays 3.
    // LoadCharacters::PrepareBot hands the result to ChooseConfig.
    if (auto settings = *character::References::Instance; settings && botID == -1) botID = settings->debugBotID;
    StartLocal(std::move(botName), gameMode, std::move(data), {});
}

void GameManager::StartPractice(ITutorial::Callbacks callbacks) {
    StartLocal("practice", GameMode::Practice, std::nullopt, std::move(callbacks));
}

void GameManager::StartFTUE(ITutorial::Callbacks callbacks) {
    // Wraps a host callback so that the tutorial content is removed before the host hears of the
    // end. An empty callback still gets the removal; onLoaded is left unwrapped because the
    // content is needed then.
    auto withoutContent = [this](Done call) {
        return WhileAlive(this, [this, call] {
            tutorial->RemoveFtue();
            if (call) call();
        });
    };
    callbacks.onComplete = withoutContent(callbacks.onComplete);
    callbacks.onSkip = withoutContent(callbacks.onSkip);
    StartLocal("tutorial", GameMode::Tutorial, std::nullopt, std::move(callbacks));
}

void GameManager::StartBullseyeMatch(BullseyeMatch settings, bool soloMode) {
    opponentHud->SetActive(false);
    MatchSetup::Current->botMatch = true;
    StopLastMatch();
    // Has to follow StopLastMatch, which turns the cheats off.
    ListenToCheats(true);
    StartRoutine(StartLocalBullseye(std::move(settings), soloMode));
    // Only solo play competes with the season's highscore, and EndBullseye enters a score under
    // the same condition.
    if (!soloMode) return;
    SeasonHighscore::ForgetLastSeason();
    bullseyeTraining->ShowHighscoreToBeat(SeasonHighscore::Current());
}

/// Also when it is still played or celebrated.
void GameManager::StopLastMatch() {
    // A start routine may still be waiting in Until or Seconds. Stopping it first keeps it from
    // resuming with the session that is destroyed below.
    StopAllRoutines();
    DestroyBall(); // a ball machine waits until it is gone
    ListenToCheats(false);
    // StartNetworkedMatch waits until Session() is no longer null, so a session left over from the
    // last match would end that wait too early.
    if (NetworkManager* last = Session()) Destroy(Ref(&last->Owner()));
    session_ = nullptr;
    // Only StartLocalMatch sets storyModeMatch again, so without this reset a networked or
    // bullseye match would inherit it from a story match.
    storyModeMatch = owesEnd_ = false;
}

void GameManager::PlayersReady(GameMode gameMode, std::optional<RalvantoGameSpecificData> data) {
    // With botMatch false, ShowIntro also waits for fuePracticeReadyToStart; the local starts set
    // it to true and skip that wait.
    MatchSetup::Current->botMatch = false;
    StopLastMatch();
    StartRoutine(StartNetworkedMatch(gameMode, std::move(data)));
}

/// This phone is server and client at once.
void GameManager::StartLocal(std::string botName, GameMode gameMode, std::optional<RalvantoGameSpecificData> data,
                             ITutorial::Callbacks callbacks) {
    MatchSetup::Current->botMatch = true;
    StopLastMatch();
    StartRoutine(StartLocalMatch(std::move(botName), gameMode, std::move(data), std::move(callbacks)));
}

/// What both kinds of matches do as soon as there is a session.
void GameManager::BeginSession(GameMode gameMode) {
    session_ = Session();
    // Releases the last match's characters before Load overwrites the handles to them.
    if (loadCharacters) loadCharacters->Unload();
    OnStartMatch();
    if (hudAnimator) hudAnimator->Play("Prepare");
    game()->gameMode = gameMode;
    game()->OnGameCompleted.Add(this, &GameManager::OnGameCompleted);
    if (environmentManager) game()->court = environmentManager->courtOption;
    activeGearStatsData.clear();
    gearAbilityUi->InitializeGearHUD();
    SetPartEnabled(fingerTrail, false);
    resetting = false;
    officiationMessage.reset();
}

// All local modes but bullseye share the way up to GameReady. Then practice and the tutorial hand
// over to their own components and return, while a bot match goes on through intro and countdown
// to the player's serve.
Routine GameManager::StartLocalMatch(std::string botName, GameMode gameMode,
                                     std::optional<RalvantoGameSpecificData> data, ITutorial::Callbacks callbacks) {
    SetVisible(canvas, true);
    bool isTutorial = gameMode == GameMode::Tutorial;
    // Shared with the callback, which may still fire after StopLastMatch has ended this routine
    // and its local variables are gone.
    auto ftueLoaded = std::make_shared<bool>(false);
    if (isTutorial || Token().isFue) tutorial->AddFtue([ftueLoaded] { *ftueLoaded = true; });
    if (!Server::Initialized()) co_await Until(&Server::Initialized);
    NetworkManager::StartHost();

    BeginSession(gameMode);
    Session()->SetName(userName);
    Session()->p2Name = botName;
    // Set before loading, because LoadCharacters::Load makes the bot adaptive only outside story
    // mode. Without data this is false.
    storyModeMatch = data && data->IsStoryMode;
    game()->needsNetwork = !storyModeMatch && !isTutorial;
    if (loadCharacters) co_await loadCharacters->Load();
    if (!game()->player) co_await Until([this] { return game()->player != nullptr; });

    SetScores(false, false);
    environmentSfx->PlayAmbiance(true);
    GameReady();
    if (gameMode == GameMode::Practice) {
        practice->Initialize(callbacks.onComplete);
        // Set by hand, since this path never reaches StartMatch.
        game()->matchInProgress = true;
        co_return;
    }
    if (isTutorial) {
        if (environmentManager) environmentManager->SetCourt(practiceCourt);
        tutorial->Init(callbacks);
        // Only the tutorial waits for the content; a bot match with isFue requests it too but goes
        // on without it. onLoaded therefore runs when both characters and content are there.
        if (!*ftueLoaded) co_await Until([ftueLoaded] { return *ftueLoaded; });
        if (callbacks.onLoaded) callbacks.onLoaded();
        co_return;
    }

    bool isAsync = Token().gameplayMode == gameInteraction::GameplayMode::AsyncMultiPlayer;
    const auto& other = Token().FirstOpponent();
    // A story opponent with gameLevel 12 gives 12 even if difficultyLevel is 3; outside story mode
    // it would be 3. The level is used only for the picture of an AsyncMultiPlayer bot; other
    // opponents show their own profile picture.
    int botLevel = storyModeMatch ? other.gameLevel : Token().difficultyLevel;
    std::string picture = isAsync ? PellmarRalvanto::BotPictureUrl(botLevel) : other.profileUrl.Str();
    ShowSides({Session()->GetName(), Session()->GetOpponentName(), PlayerPicture(), picture}, data);
    ListenToCheats(true);
    co_await Seconds(2);
    // Bot matches without data and story matches don't wait for matchCanStart, whereas a networked
    // match always does.
    if (data && !storyModeMatch && !matchCanStart) co_await Until([this] { return matchCanStart; });
    co_await ShowIntro();

    game()->StartMatch();
    // Both come from LoadCharacters::Introduce and stay null if the opponent's object lacks these
    // components.
    if (botAbilities && opponent) botAbilities->Init(opponent->botConfig);
    co_await CountDown(true, 3);
    co_await PlayerServe();
}

// Goes without intro, countdown and serve: once the player and the ball machine are introduced,
// bullseyeTraining runs the match and reports its result to EndBullseye.
Routine GameManager::StartLocalBullseye(BullseyeMatch settings, bool soloMode) {
    if (!Server::Initialized()) co_await Until(&Server::Initialized);
    NetworkManager::StartHost();

    BeginSession(GameMode::Bullseye);
    Session()->SetName(userName);
    Session()->p2Name = "Pitcher";
    playerHud->Initialize(Session()->GetName(), PlayerPicture(), true);
    if (!game()->player) co_await Until([this] { return game()->player != nullptr; });
    if (loadCharacters) co_await loadCharacters->Load();

    environmentSfx->PlayAmbiance(true);
    GameReady();
    game()->matchInProgress = true;
    bullseyeTraining->Initialize(settings, WhileAlive(this, [this, soloMode](bool won) { EndBullseye(won, soloMode); }),
                                 soloMode);
}

// A new solo highscore delays the end of the match, as OnGameCompleted is then handed to the
// notification as its callback. Otherwise it runs at once. Outside solo mode Enter isn't called,
// so no score is recorded.
void GameManager::EndBullseye(bool wonMatch, bool soloMode) {
    auto complete = WhileAlive(this, [this, wonMatch] { OnGameCompleted(wonMatch, false); });
    bool isBest = soloMode && SeasonHighscore::Enter(playerHud->DisplayedScore());
    if (isBest)
        playerHud->ShowNewHighscoreNotification(1, complete);
    else
        complete();
}

Routine GameManager::StartNetworkedMatch(GameMode gameMode, std::optional<RalvantoGameSpecificData> data) {
    SetVisible(canvas, true);
    if (!Server::Initialized()) co_await Until(&Server::Initialized);
    Server::ConnectToPvPServer(gameServerAddress);
    // Connecting takes time, and everything from BeginSession on needs the session.
    co_await Until([this] { return Session() != nullptr; });

    BeginSession(gameMode);
    NetworkManager& session = *Session();
    session.SetName(userName);
    if (environmentManager) session.SetCourtIndex(environmentManager->courtIndex);
    // Champ and gear go out before the wait for GameReady; without a selected champ neither is
    // sent.
    if (auto champ = MatchSetup::Current->selectedChamp) {
        session.SetConfig(GameplayCharacterInfo(*champ));
        session.SetGear(*champ);
    }
    co_await Until([this] { return Session()->GameReady; });
    opponentHud->SetActive(true);
    if (loadCharacters) co_await loadCharacters->Load();

    SetScores(false, false);
    CustomLogger::Log("GamePlay", "PlayersReadyCo  calling OnGameReady...");
    GameReady();
    const auto& opponents = Token().Opponents();
    // The token's first opponent names the other side; the session's name stands in when the token
    // lists none.
    ShowSides({Session()->GetName(), opponents.empty() ? Session()->GetOpponentName() : opponents.front().userName,
               PlayerPicture(), Token().FirstOpponent().profileUrl.Str()},
              data);
    environmentSfx->PlayAmbiance(true);
    // Restarts the ping figures, so that values from before this point don't count for this match.
    highPingValues_.clear();
    TotalPingRequests = 0;
    co_await Seconds(2);
    if (!matchCanStart) co_await Until([this] { return matchCanStart; });
    co_await ShowIntro();

    game()->StartMatch();
    bool isFirst = Session()->FirstPlayer();
    // The first player counts 3 seconds and the other 2.5, so if both start together the receiver
    // enters OpponentServe half a second before the serve begins.
    co_await CountDown(isFirst, isFirst ? 3 : 2.5f);
    if (isFirst)
        co_await PlayerServe();
    else
        co_await OpponentServe();
}

void GameManager::ShowSides(const Names& names, const std::optional<RalvantoGameSpecificData>& data) {
    // Battle mode has its own display, so the usual score and name panels are filled only outside
    // battle or without data.
    if (InBattle() && data) {
        PrepareBattleMode(*data, names);
        return;
    }
    pointScreen->Initialize(names.playerPicture, names.opponentPicture);
    playerHud->Initialize(names.player, names.playerPicture, true);
    opponentHud->Initialize(names.opponent, names.opponentPicture, true);
    Trigger(hudAnimator, "Show");
}

// Requires battleMatchData to be set, since it is dereferenced for the display and for the message
// to the other side.
void GameManager::PrepareBattleMode(const RalvantoGameSpecificData& data, const Names& names) {
    GameInstance& match = *game();
    match.BattleMatch = data.battleMatchData;
    match.InitializeBattlePlayerPoints();
    battleMode->Initialize(*data.battleMatchData, {names.player, names.playerPicture},
                           {names.opponent, names.opponentPicture});
    battleMode->SetRoundData(1, match.player->BaseDamage());
    Session()->SendGenericMessage(GenericGameMessageType::BattleMatch, ToJson(*data.battleMatchData));
}

/// All that has to be over before a match begins.
Routine GameManager::ShowIntro() {
    if (!*PellmarRalvanto::MatchmakingRevealComplete)
        co_await Until([] { return *PellmarRalvanto::MatchmakingRevealComplete; });
    if (!MatchSetup::Current->botMatch && !fuePracticeReadyToStart)
        co_await Until([this] { return fuePracticeReadyToStart; });
    if (InBattle()) {
        Trigger(hudAnimator, "Show_Battle");
        co_await Seconds(4);
    }
    if (gearAbilityUi) {
        co_await Until([this] { return gearAbilityUi->AllButtonsInitialized(); });
        co_await Seconds(0.1);
    }
    abilityUnlocks->PlayAnimations();
    if (!abilityUnlocks->AllAnimationsComplete())
        co_await Until([this] { return abilityUnlocks->AllAnimationsComplete(); });
}

// Ends when the time is up and starts no serve itself; the caller does that next. playerServes
// changes only the text.
Routine GameManager::CountDown(bool playerServes, float seconds) {
    PrepareForServe();
    SetText(countdownServeText, playerServes ? "You serve in" : "Opponent serves in");
    Trigger(countDown, "Countdown");
    announcerSfx->Announce(AnnounceType::Countdown);
    co_await Seconds(seconds);
}

}
