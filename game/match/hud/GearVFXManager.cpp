/*
 * Turns the start and end of stat modifications into effects in the scene. At the start, the
 * ability's effect ids are looked up, an anchor is chosen from the effect's target and the side,
 * and an instance is spawned there with a GearVFXTracker that carries the id. At the end, the same
 * lookup leads back to the anchor, and trackers below it with that id are stopped. No list of
 * running effects is kept, so both events must resolve to the same anchor. Curses also send a
 * trail to their victim, which then flashes.
 */
#include "game/match/hud/GearVFXManager.h"

#include "engine/tween/Tween.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/GearVFX.h"
#include "game/gear/GearAbilities.h"
#include "game/match/hud/GearVFXTracker.h"
#include "game/match/players/CourtCharacter.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

constexpr const char* Tag = "GamePlay";

Ref<SceneObject> ObjectOf(const Ref<Component>& part) { return part ? Ref(&part->Owner()) : Ref<SceneObject>(); }

}

void GearVFXManager::OnStart() {
    // The handlers are registered just here, so a GameManager must exist by now or this object
    // hears of no abilities.
    auto scene = *GameManager::Instance;
    if (!scene) return;
    scene->OnStatModificationsStarted.Add(this, &GearVFXManager::OnStatModificationsStarted);
    scene->OnStatModificationsEnded.Add(this, &GearVFXManager::OnStatModificationsEnded);
}

// Abilities that begin and end.

std::vector<const GearVFXManager::Effect*> GearVFXManager::EffectsOf(const gear::GearAbilities& ability) const {
    std::vector<const Effect*> effects;
    if (!gearVFXAssets) return effects;
    const gear::Metadata& metadata = ability.Metadata;
    // Empty ids and ids without an asset are skipped, so an ability yields between zero and three
    // effects. The pointers lead to entries that GetVFX returned, not to copies.
    for (const auto* id : {&metadata.ActivationEffectId, &metadata.TriggerEffectId, &metadata.PersistantEffectId})
        if (const Effect* effect = id->empty() ? nullptr : gearVFXAssets->GetVFX(*id)) effects.push_back(effect);
    return effects;
}

void GearVFXManager::OnStatModificationsStarted(const gear::GearAbilities& ability, bool playerTargeted,
                                                bool opponentRequested) {
    CustomLogger::Log(
        Tag, Fill("StatModificationStarted: abilityName={0} : playerTargeted={1}, opponentRequested={2}, effect={3}",
                  ability.Metadata.Name, playerTargeted, opponentRequested, ability.Metadata.ActivationEffectId));
    // Equal flags mean that one side aimed at the other: true and true is the opponent acting on
    // the player, false and false the player acting on the opponent. Unequal flags are a side
    // acting on itself, which gets no trail.
    if (playerTargeted == opponentRequested) DoCurseTrail(playerTargeted);
    for (const Effect* effect : EffectsOf(ability)) AddVFXEffect(*effect, playerTargeted);
}

void GearVFXManager::OnStatModificationsEnded(const gear::GearAbilities& ability, bool playerTargeted) {
    CustomLogger::Log(Tag, Fill("StatModificationEnded: abilityName={0} : playerTargeted={1}, effect={2}",
                                ability.Metadata.Name, playerTargeted, ability.Metadata.ActivationEffectId));
    for (const Effect* effect : EffectsOf(ability)) RemoveVFXEffect(*effect, playerTargeted);
}

// Places.

Ref<CourtCharacter> GearVFXManager::Champ(bool player) {
    auto scene = *GameManager::Instance;
    if (!scene) return {};
    return (player ? scene->playerView : scene->opponentView).As<CourtCharacter>();
}

Ref<SceneObject> GearVFXManager::Root(bool player) { return ObjectOf(Champ(player)); }

Ref<SceneObject> GearVFXManager::GetVFXTarget(const Effect& effect, bool playerTargeted) const {
    // TargetReversed swaps the side: an effect with it set, on an ability that targets the player,
    // goes to the opponent.
    bool isPlayers = playerTargeted != effect.TargetReversed;
    auto champ = Champ(isPlayers);
    using enum character::VFXTarget;
    // The paired cases share a branch because the side comes from isPlayers. Opponent and Player
    // both give the head of the champ chosen above, whichever of the two the asset names.
    switch (effect.VfxTarget) {
        case Opponent:
        case Player:
            return champ ? champ->head : nullptr;
        case OpponentCourt:
        case PlayerCourt:
            return isPlayers ? playerCenterCourt : opponentCenterCourt;
        case Ball:
            return ObjectOf(*match::Ball::Instance);
        case CourtCenter:
            return courtCenter;
        case Racket:
            return champ && champ->characterModel ? champ->characterModel->rightHandPropAttach : nullptr;
        case Foot:
            return ObjectOf(champ);
        case Gear:
        // These have no anchor here, and the callers take the empty result as "nothing to show".
        case BallBounce:
            break;
    }
    return {};
}

Ref<SceneObject> GearVFXManager::Spawn(const Effect& effect, Ref<SceneObject> anchor, Ref<SceneObject> followed) {
    auto placed = Instantiate(effect.VFXAsset, anchor, [&](SceneObject& object) {
        // Added to the position that the asset already has, so an offset of zero keeps the asset's
        // own placement.
        object.transform.SetLocalPosition(object.transform.LocalPosition() + effect.VfxPlacementOffset);
    });
    if (placed)
        placed->Add<GearVFXTracker>([&](GearVFXTracker& tracker) {
            // The id is what RemoveVFXEffect later searches for. An effect without it could not be
            // ended early.
            tracker.EffectID = effect.effectID;
            tracker.playerTargetted = followed;
        });
    return placed;
}

void GearVFXManager::AddVFXEffect(const Effect& effect, bool playerTargeted) {
    // The anchor and the followed object can belong to different sides: a reversed effect hangs on
    // one champ while its tracker follows the targeted one.
    if (auto anchor = GetVFXTarget(effect, playerTargeted)) Spawn(effect, anchor, Root(playerTargeted));
}

void GearVFXManager::RemoveVFXEffect(const Effect& effect, bool playerTargeted) {
    auto anchor = GetVFXTarget(effect, playerTargeted);
    if (!anchor) return;
    // The search covers the anchor's children, so an effect that was moved to another parent is no
    // longer found.
    for (const auto& tracker : anchor->GetAllInChildren<GearVFXTracker>())
        if (tracker->EffectID == effect.effectID) tracker->Stop();
}

// Curses.

void GearVFXManager::DoCurseTrail(bool playerTargeted) {
    const Effect* effect = gearVFXAssets ? gearVFXAssets->GetVFX("Curse_Dots") : nullptr;
    auto anchor = effect ? GetVFXTarget(*effect, playerTargeted) : nullptr;
    if (!anchor) return;
    auto opponent = Champ(false);
    // The trail flies away from the champ it starts on. From the opponent's head it goes to the
    // player, and from any other anchor to the opponent.
    bool toPlayer = opponent && anchor == opponent->head;
    if (auto trail = Spawn(*effect, anchor, {})) StartRoutine(CurseTrailAnimation(trail, toPlayer));
}

Routine GearVFXManager::CurseTrailAnimation(Ref<SceneObject> trail, bool toPlayer) {
    // Detached so that the movements of the champ it started on don't carry it along. Keeping the
    // world placement avoids a jump.
    trail->SetParent({}, SceneObject::Keep::World);
    // The victim's position is read once, so the trail heads for where the victim stood at the
    // start of the flight.
    if (auto victim = Root(toPlayer)) Tween::Move(trail, victim->transform.Position(), CURSE_TRAIL_SPEED);
    co_await Seconds(CURSE_TRAIL_SPEED);

    // Fetched anew, as the champ or its model may have changed or gone during the flight.
    auto victim = Champ(toPlayer);
    if (victim && victim->characterModel && victim->characterModel->characterBase) {
        std::vector<std::shared_ptr<Material>> materials;
        if (auto meshes = victim->characterModel->characterBase->meshes)
            for (const auto& piece : meshes->Children())
                if (auto mesh = piece->Get<SkinnedMeshRenderer>())
                    if (auto material = mesh->OwnMaterial()) materials.push_back(material);
        // Runs as a routine of its own, so the trail begins to stop at once and doesn't wait for
        // the flash to end.
        StartRoutine(HitFlash(std::move(materials)));
    }
    if (trail) trail->Get<GearVFXTracker>()->Stop();
}

// Takes the list by value, so the routine holds the materials itself across its waits.
Routine GearVFXManager::HitFlash(std::vector<std::shared_ptr<Material>> materials) {
    // Six changes 0.05 s apart make three flashes: on at 0, 0.1 and 0.2 s, off at 0.05, 0.15 and
    // 0.25 s. The count must stay even, or the champ is left lit.
    for (int change = 0; change < 6; ++change) {
        for (const auto& material : materials) material->Set("_HitFlashAmount", change % 2 == 0 ? 1.0f : 0.0f);
        co_await Seconds(0.05);
    }
}

}
