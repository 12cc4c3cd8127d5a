#pragma once

#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace match {

/// Drops things around itself as long as a curse lasts.
class RandomCurseObjectSpawner : public engine::Component {
public:
    /// Copied.
    engine::Ref<engine::SceneObject> objectTemplate;
    float spawnRadius = 3;
    /// Seconds between two of them.
    engine::Vec2 spawnRateMinMax{1, 2};

    void OnStart() override;
    /// One more may still come.
    void StopSpawning() { allowSpawning_ = false; }

private:
    engine::Routine Timer();
    void SpawnerUpdate();

    bool allowSpawning_ = false;
};

}
