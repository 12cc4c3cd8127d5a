/*
 * Drops a copy of an object near itself after each random pause, until spawning is stopped.
 */
#include "game/match/hud/RandomCurseObjectSpawner.h"

#include "engine/app/Random.h"
#include "game/match/scene/Effects.h"

namespace match {

void RandomCurseObjectSpawner::OnStart() {
    // Has to be set before the routine starts, as its loop tests it first.
    allowSpawning_ = true;
    StartRoutine(Timer());
}

Routine RandomCurseObjectSpawner::Timer() {
    while (allowSpawning_) {
        co_await Seconds(Chance().Range(spawnRateMinMax.x, spawnRateMinMax.y));
        SpawnerUpdate();
    }
}

void RandomCurseObjectSpawner::SpawnerUpdate() {
    // The area is a square, not a circle: with 3, a corner lies about 4.24 away.
    float x = Chance().Range(-spawnRadius, spawnRadius);
    float z = Chance().Range(-spawnRadius, spawnRadius);
    if (auto dropped = SpawnEffect(objectTemplate, Place().Position() + Vec3(x, 0, z)))
        dropped->SetParent(&Owner(), SceneObject::Keep::World);
}

}
