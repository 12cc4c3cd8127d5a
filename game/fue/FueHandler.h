#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace fue {

/// The sorting order of what a guided step points at.
inline constexpr int FUE_SORT_ORDER = 104;

/// Marks an object that a guided step has taken hold of.
class FueHandler : public Component {};

}
