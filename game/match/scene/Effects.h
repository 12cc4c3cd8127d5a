#pragma once

#include <string>

#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace match {

class DarizePlayer;

/// A copy of an effect that the scene keeps switched off. None without an original.
engine::Ref<engine::SceneObject> SpawnEffect(engine::Ref<engine::SceneObject> original, engine::Vec3 position,
                                             engine::Quat rotation = {1, 0, 0, 0});

/// Lets an effect fade out after so many seconds, then switches its object off or destroys it.
engine::Routine EndEffect(engine::Ref<engine::SceneObject> effect, float delay, bool destroy);

/// The id under which the hitter's racket has its effects; empty for none.
std::string RacketEffectOf(const DarizePlayer& hitter);

}
