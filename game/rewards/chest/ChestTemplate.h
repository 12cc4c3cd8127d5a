#pragma once

#include "engine/animation/Gradient.h"
#include "game/Namespaces.h"

namespace rewards {

/// Registers the chest's screen.
void RegisterChestTemplate();

/// What lies behind a chest: usually, and behind something epic or legendary.
struct ChestSky {
    static Gradient Usual(), Epic(), Legendary();
};

}
