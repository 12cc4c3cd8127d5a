/*
 * Lists the play styles as an enum, with None placed last.
 */
#pragma once

#include "engine/data/Enum.h"

namespace character {

ENUM(CharacterPlayStyle, Baseliner, Balanced, Pusher, Server, None)

}
