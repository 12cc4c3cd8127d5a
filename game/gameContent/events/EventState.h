#pragma once

#include "engine/data/Enum.h"

namespace launchpad {

/// What the card of an event shows.
ENUM(EventState, Open, Locked, Closed, Hidden, Expired, BeforeStart)

}
