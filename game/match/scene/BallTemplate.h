#pragma once

#include "game/Namespaces.h"

namespace match {

/// The ball with its shadow, trails, sounds, and what it leaves where it is hit and where it lands.
Ref<SceneObject> MakeBall();

}
