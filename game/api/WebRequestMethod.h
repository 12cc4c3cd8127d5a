#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace api {

/// The verb of a server call.
ENUM(WebRequestMethod, POST, PATCH, PUT, GET, DELETE)

}
