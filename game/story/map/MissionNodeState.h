/*
 * Names the states that a stage's node on the map goes through.
 */
#pragma once

#include "engine/data/Enum.h"

namespace story {

ENUM(MissionNodeState, Locked, Unlocking, Unlocked, Complete)

}
