/*
 * Creates the characters of a match from their templates and connects them to the GameManager.
 * Load waits for the game, places the player, then either takes the ball machine as opponent or
 * places a bot, and ends when their views have loaded. Introduce stores the components in the
 * scene, and PrepareBot uses these to configure the bot, so it has to come second. The two
 * instances are kept until Unload releases them.
 */
#include "game/match/scene/LoadCharacters.h"

#include "engine/content/ContentInstance.h"
#include "game/character/BotConfig.h"
#include "game/character/CharacterDataHandler.h"
#include "game/match/bot/AdaptiveBot.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/Player.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

LoadCharacters::Instance LoadCharacters::Place(ContentReference<>& character, Ref<SceneObject> spot) {
    return character.Instantiate({}, [spot](SceneObject& object) {
        // Without a spot the object stays where it was created.
        if (!spot) return;
        object.transform.SetPosition(spot->transform.Position());
        object.transform.SetRotation(spot->transform.Rotation());
    });
}

void LoadCharacters::OnStart() {
    if (loadOnCreate) StartRoutine(Load());
}

Routine LoadCharacters::Load() {
    GameManager* scene = (*GameManager::Instance).Get();
    // Both templates are required, even for bullseye, which places only the player.
    if (!scene || !playerTemplate || !opponentTemplate) {
        CustomLogger::LogWarning("The match has no player or opponent template");
        co_return;
    }
    // The wait holds a Ref of its own, because the scene may be destroyed before a game exists.
    if (!scene->game()) co_await Until([scene = Ref(scene)] { return scene && scene->game(); });
    player_ = Place(playerTemplate, playerRight);
    co_await player_;
    if (scene->game()->gameMode == GameMode::Bullseye) {
        // The machine belongs to the scene already, so opponent_ stays empty and Unload leaves the
        // machine alone. No bot is prepared, and only the player's view is awaited.
        auto machine = scene->bullseyeTraining->BallMachine();
        Introduce(*scene, player_->Object(), machine ? Ref(&machine->Owner()) : nullptr);
        co_await Until([scene = Ref(scene)] { return scene->playerView->Loaded(); });
        co_return;
    }
    opponent_ = Place(opponentTemplate, opponentRight);
    co_await opponent_;
    Introduce(*scene, player_->Object(), opponent_->Object());
    PrepareBot(*scene);
    co_await Until([scene = Ref(scene)] { return scene->playerView->Loaded() && scene->opponentView->Loaded(); });
    // What the rules say at 0 : 0 is only reported: the match begins with its own bot.
    if (scene->adaptiveBot) scene->adaptiveBot->UpdateBotConfig(0);
    // A story opponent keeps the strength it was configured with.
    if (scene->opponent) scene->opponent->adaptive = !scene->storyModeMatch;
    character::CharacterDataHandler::OpponentCharacterSelected(scene->game()->opponent->characterConfig);
}

/// Lets the scene know who plays.
void LoadCharacters::Introduce(GameManager& scene, Ref<SceneObject> player, Ref<SceneObject> opponent) const {
    if (player) {
        scene.player = player->Get<Player>();
        scene.playerView = player->Get<ICharacterView>();
        if (scene.player) AssignPlayerReferences(*scene.player);
    }
    if (opponent) {
        scene.opponent = opponent->Get<BotPlay>();
        scene.opponentView = opponent->Get<ICharacterView>();
        scene.botAbilities = opponent->Get<BotAbilityHelper>();
        scene.adaptiveBot = opponent->Get<AdaptiveBot>();
    }
    scene.cameraMovement->Initialize(player, opponent);
    scene.referees->StepAside(false);
    scene.visitors->SetEnabled(!scene.game()->tutorialGame());
}

void LoadCharacters::AssignPlayerReferences(Player& player) const {
    player.swipeLabel = swipeLabel;
    player.startPanel = startPanel;
    player.gamePanel = gamePanel;
    player.scoreTexts = scoreTexts;
}

void LoadCharacters::PrepareBot(GameManager& scene) {
    using character::CharacterDataHandler;
    auto bots = *CharacterDataHandler::BotConfig;
    // Without bot configs, or with an opponent that has no BotPlay, the bot keeps what its
    // template gave it.
    if (!bots || !scene.opponent) return;
    scene.opponent->ChooseConfig(*NetworkManager::ConnectionToken, *bots, scene.botID);
    if (!scene.adaptiveBot) return;
    scene.adaptiveBot->bots = *bots;
    if (auto rules = *CharacterDataHandler::AdaptiveBotConfigs) scene.adaptiveBot->rules = *rules;
}

void LoadCharacters::Unload() {
    // Each handle is emptied before its instance is released, so a second call finds null and does
    // nothing.
    for (Instance* character : {&player_, &opponent_})
        if (auto instance = std::exchange(*character, nullptr)) instance->Release();
}

}
