/*
 * Brings in both dancers at their marks, switches off what would make them play, and hands their
 * animators, with the dance controller set, to the DanceScene on the same object.
 */
#include "game/match/devtools/prototype/DanceSetup.h"

#include "engine/animation/ParticleSystem.h"
#include "game/character/model/CharacterModel.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/devtools/ShownChamp.h"
#include "game/match/devtools/prototype/DanceScene.h"
#include "game/match/scene/Player.h"

namespace match {

Routine DanceSetup::Load() {
    auto placedAt = [](const Ref<SceneObject>& spot) {
        // Holds spot by value, because it is used after placedAt has returned.
        return [spot](SceneObject& dancer) {
            dancer.transform.SetPosition(spot->transform.Position());
            dancer.transform.SetRotation(spot->transform.Rotation());
        };
    };
    // Both are started before either is awaited, so that they can load side by side.
    auto player = playerTemplate.Instantiate({}, placedAt(playerPosition));
    auto opponent = opponentTemplate.Instantiate({}, placedAt(opponentPosition));
    co_await player;
    co_await opponent;
    player->Object()->Get<Player>()->SetEnabled(false);
    opponent->Object()->Get<BotPlay>()->SetEnabled(false);
    for (const auto& dancer : {player, opponent}) dancer->Object()->GetInChildren<ParticleSystem>()->Stop();
    auto scene = Get<DanceScene>();
    scene->opponent = co_await Teach(opponent->Object());
    scene->player = co_await Teach(player->Object());
}

Task<Ref<Animator>> DanceSetup::Teach(Ref<SceneObject> dancer) const {
    auto champ = dancer->Get<ShownChamp>();
    // The champ may still be loading when its dancer is there, and the model is looked at only
    // after that.
    if (!champ->characterLoaded) co_await Until([champ] { return champ->characterLoaded; });
    Ref<Animator> animator = champ->model ? champ->model->animator : nullptr;
    if (animator) animator->controller = danceController;
    co_return animator;
}

}
