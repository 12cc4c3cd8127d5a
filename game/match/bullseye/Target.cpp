/*
 * A hit triggers the animation and, if brokenTarget is set, spawns it here in its own rotation.
 */
#include "game/match/bullseye/Target.h"

#include "game/match/scene/Effects.h"
#include "game/ui/OptionalParts.h"

namespace match {

void Target::Hit() {
    Trigger(anim, "Hit");
    if (brokenTarget) SpawnEffect(brokenTarget, Place().Position(), brokenTarget->transform.Rotation());
}

}
