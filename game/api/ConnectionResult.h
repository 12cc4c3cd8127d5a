#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace api {

/// What a connectivity check found.
ENUM(ConnectionResult, Working, NetorkCardDisabled, CannotReachWebsite)

}
