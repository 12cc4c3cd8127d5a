/*
 * Prepares the app for a match: loads the game scene, sets up the champs, fetches the settings and
 * then opens the menu. The client routine awaits these in turn, so the menu opens only when all of
 * them are done. The server routine loads the server scene instead.
 */
#include "game/match/devtools/menu/Preloader.h"

#include "engine/content/ContentLoad.h"
#include "engine/scene/Scenes.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/devtools/menu/BuiltInChamp.h"
#include "game/match/devtools/menu/CharacterSelector.h"
#include "game/match/devtools/menu/LoadingScreen.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/PellmarRalvanto.h"

namespace match {

using character::CharacterDataHandler;

Routine Preloader::LoadClientObjects() {
    // Awaited only further down, so that the champ data needn't wait for the scene.
    auto scene = Scenes::Load(gameScene, Scenes::Mode::Add);
    auto options = std::make_shared<character::Items>(character::Items{MakeBuiltInChamp()});
    character::CharacterModelInfo::Instance()->revealedCharacterModelInfos = options;
    if (characterModels) co_await characterModels.Load();
    co_await CharacterDataHandler::LoadCharacterOptions();
    ChooseChamps(options);
    co_await scene;
    co_await LoadSettings();
    OpenMenu();
}

/// Both sides play the first one. The opponent has a copy, since the side marks the record.
void Preloader::ChooseChamps(const character::ItemList& options) {
    CharacterDataHandler::SetCharacterOptions(options);
    if (auto* models = characterModels.Asset())
        CharacterDataHandler::CharacterModelOptions = std::make_shared<character::CharacterModelOptions>(*models);
    // The list must not be empty; LoadClientObjects passes one with a single champ.
    CharacterDataHandler::CharacterSelectionChanged(options->front());
    CharacterDataHandler::OpponentCharacterSelected(options->front()->Clone());
    MatchSetup::Current->opponentChamp = *CharacterDataHandler::OpponentCharacter;
    CharacterDataHandler::LoadBotConfig();
}

/// Settings that are there already are fetched anew.
Routine Preloader::LoadSettings() {
    // The listener shares the flag and is added before the request, so that even an immediate
    // answer is noticed.
    auto isLoaded = std::make_shared<bool>(false);
    auto loading = RemoteConfig::OnConfigLoaded->Add([isLoaded] { *isLoaded = true; });
    GameServices::RemoteConfig().LoadRemoteConfig(environmentID, "");
    co_await Until([isLoaded] { return *isLoaded; });
}

// The game manager must exist by now. The loading screen goes last, when the menu is filled and
// the match may start.
void Preloader::OpenMenu() {
    GameManager& scene = **GameManager::Instance;
    scene.characterSelector = Ref<IHarnessMenu>(menu);
    menu->Owner().SetActive(true);
    menu->Initialize(); // and chooses the first champ
    scene.matchCanStart = true;
    PellmarRalvanto::MatchmakingRevealComplete = true;
    loadingScreen->Hide();
}

Routine Preloader::LoadServerObjects() {
    co_await Scenes::Load(serverScene);
    // When a button calls this, OpenMenu may have hidden and destroyed the screen already.
    if (loadingScreen) loadingScreen->Hide();
}

}
