#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace messaging {

/// How the real-time channel stands.
ENUM(LSConnStatus, connecting, connected, disconnectedWillRetry, disconnected, stalled)

}
