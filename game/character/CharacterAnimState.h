#pragma once

#include "engine/data/Enum.h"

namespace character {

/// What a champ's 3D model is doing: asleep, standing about, ready for a match, waking up, running in as a recruit.
ENUM(CharacterAnimState, INACTIVE, IDLE, READY_TO_PLAY, WAKE_UP, RECRUITED)

}
