/*
 * Limits the life of a spawned effect and moves its "vfxTarget" child along with a champ. A timer
 * set at the start removes the object at the latest, and Stop can bring that forward.
 */
#include "game/match/hud/GearVFXTracker.h"

#include "engine/animation/ParticleSystem.h"
#include "game/match/hud/RandomCurseObjectSpawner.h"

namespace match {

void GearVFXTracker::OnStart() {
    vfxTarget_ = Owner().Find("vfxTarget");
    // DestroyAfter is read once, so a change after the start has no effect.
    Destroy(Ref(&Owner()), DestroyAfter);
}

void GearVFXTracker::OnFrame() {
    if (playerTargetted && vfxTarget_) vfxTarget_->transform.SetPosition(playerTargetted->transform.Position());
}

void GearVFXTracker::Stop() {
    // Further calls do nothing, so the fade below is set up once.
    if (std::exchange(stopping_, true)) return;
    auto effects = Owner().GetAllInChildren<ParticleSystem>();
    if (effects.empty()) return;
    for (const auto& particles : effects) particles->Stop();
    for (const auto& spawner : Owner().GetAllInChildren<RandomCurseObjectSpawner>()) spawner->StopSpawning();
    // Leaves five seconds for particles already in the air to die out.
    Destroy(Ref(&Owner()), 5);
}

}
