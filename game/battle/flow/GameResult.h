#pragma once

#include "engine/data/Enum.h"

namespace battle {

/// How a match ended for one player.
ENUM(GameResult, GAME_STARTED, AWAITING_RESULT, ASYNC_AWAITING, ASYNC_CANCELLED, LOSE, TIE, WIN, INTERNET_DISCONNECTED,
     SINGLEPLAYER_COMPLETED, unknown)

}
