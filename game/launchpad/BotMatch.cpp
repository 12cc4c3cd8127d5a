/*
 * Runs a match against a bot from the menu and back again. Play creates an object that listens to
 * the loader and the game, and starts loading. Once the game is loaded, Begin restarts it with a
 * bot as the opponent, and when the restart is complete play starts. The normal end and a failure
 * both go through ReturnAfter, which cleans up, shows the launchpad and destroys the object.
 */
#include "game/launchpad/BotMatch.h"

#include "game/authentication/UserService.h"
#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"
#include "game/common/gameInteraction/GameLoader.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace launchpad {

using authentication::UserService;
using character::CharacterDataHandler;
using namespace gameInteraction;

namespace {

constexpr int BotLevel = 2;
constexpr double SecondsToSeeTheResult = 2;

Global<Ref<BotMatch>> current;

/// One of the player's own, but not his twin if that can be helped.
character::Item ChampForTheBot() {
    character::Items others = **CharacterDataHandler::CharactersInfo;
    // Removes the selected champ from a copy of the list. If he was the only one, the bot gets him
    // too.
    std::erase(others, *CharacterDataHandler::SelectedCharacter);
    return others.empty() ? *CharacterDataHandler::SelectedCharacter : Chance().Pick(others);
}

}

void BotMatch::Play() {
    // While one match is running, a second call does nothing.
    if (*current) return;
    auto game = gameContent::StaticDataUseCase::Instance()->GameData();
    const auto& bots = *CharacterDataHandler::BotConfig;
    if (!game || !bots || bots->Config.empty()) return CommonPopUps::ShowSomethingWentWrong();

    CharacterDataHandler::OpponentCharacterSelected(ChampForTheBot());
    // The object has to listen before InitGame is called, since the loader's state updates drive
    // all that follows.
    current = SceneObject::Make("BotMatch")->Add<BotMatch>();
    LoadingScreen::ShowGenericLoading("Loading...");
    GameLoader::Instance()->InitGame(game->GetPayloadForMessaging());
}

MatchInfo BotMatch::AgainstBot(UserInfo player, int level) {
    const std::vector<character::BotConfig>& all = (*CharacterDataHandler::BotConfig)->Config;
    std::vector<character::BotConfig> bots = all;
    std::erase_if(bots, [&](const auto& bot) { return bot.difficultyLevel != level; });
    // If no bot has the wanted level, one is picked from all of them. The list must not be empty,
    // which Play has checked before loading.
    const character::BotConfig& bot = Chance().Pick(bots.empty() ? all : bots);
    MatchInfo match;
    match.myInfo = std::move(player);
    // Derived from the bot's id: 7 gives 1,007,000. The opponent's gameLevel gets the same number.
    match.difficultyLevel = 1'000'000 + bot.id * 1'000;
    match.opponentArray = {{.userId = "bot", .userName = bot.name, .position = 1, .gameLevel = match.difficultyLevel}};
    return match;
}

void BotMatch::OnCreated() {
    // The object must outlive a change of scene, or nobody would hear how the match goes on.
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
    GameLoader::Instance()->Init(Ref<IPellmarGameStateListener>(this));
    PellmarGame::MessageHandler = Ref<IPellmarGameMessageListener>(this);
}

void BotMatch::OnGameStateUpdated(std::shared_ptr<const IPellmarGameState> state) {
    if (state->GetState() == GameState::loaded) StartRoutine(Begin());
    if (state->GetState() == GameState::loadingFailed) OnMatchFailed();
}

Routine BotMatch::Begin() {
    co_await NextFrame(); // the scene's start hooks
    UserInfo player{.userId = UserService::GetUserId(), .userName = UserService::GetUserName()};
    (*PellmarGame::instance)->Restart(AgainstBot(player, BotLevel));
    // Holds for this match, and ReturnAfter takes it back.
    match::PellmarRalvanto::MatchmakingRevealComplete = true;
}

void BotMatch::OnRestartCompletion() {
    // Ends the loading screen that Play put up. A match that fails before this point has it hidden
    // in ReturnAfter.
    LoadingScreen::HideGenericLoading();
    (*PellmarGame::instance)->StartGamePlay({});
}

void BotMatch::OnMatchFailed() {
    CommonPopUps::ShowSomethingWentWrong();
    StartRoutine(ReturnAfter(0));
}

void BotMatch::OnGamePlayEnded(int) { StartRoutine(ReturnAfter(SecondsToSeeTheResult)); }

Routine BotMatch::ReturnAfter(double seconds) {
    co_await RealSeconds(seconds);
    match::PellmarRalvanto::MatchmakingRevealComplete = false;
    // There may be no game yet if loading has failed.
    if (Ref<PellmarGame> game = *PellmarGame::instance) game->CleanUp(false);
    LoadingScreen::HideGenericLoading();
    MainMenuSceneManager::Instance()->ShowLaunchPad();
    // Comes last, because this routine runs on the object that is destroyed here.
    PersistentObjectManager::DestroyObject(&Owner());
}

}
