/*
 * Copies switched-off template effects into the scene and later lets them die down, and finds the
 * id of a racket's effects.
 */
#include "game/match/scene/Effects.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/scene/Clone.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/simulation/DarizePlayer.h"

namespace match {

Ref<SceneObject> SpawnEffect(Ref<SceneObject> original, Vec3 position, Quat rotation) {
    if (!original) return {};
    auto effect = Clone(original, {}, [&](SceneObject& object) {
        object.transform.SetPosition(position);
        object.transform.SetRotation(rotation);
    });
    // Switched on after the copy has been placed, so that it does not start elsewhere.
    effect->SetActive(true);
    return effect;
}

Routine EndEffect(Ref<SceneObject> effect, float delay, bool destroy) {
    if (delay > 0) co_await Seconds(delay);
    // The effect may be destroyed during either wait, hence the check after both. The particles
    // are watched for the same reason.
    if (!effect) co_return;
    if (auto particles = effect->GetInChildren<ParticleSystem>()) {
        particles->Stop();
        co_await Until([particles] { return !particles || !particles->Alive(); });
    }
    if (!effect) co_return;
    effect->SetActive(false);
    if (destroy) Destroy(effect);
}

std::string RacketEffectOf(const DarizePlayer& hitter) {
    auto racket = hitter.characterConfig ? hitter.characterConfig->FindWornGear("Racket") : nullptr;
    return racket ? racket->Display.VfxId : "";
}

}
