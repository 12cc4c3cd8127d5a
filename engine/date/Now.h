#pragma once

#include "engine/date/DateTime.h"

namespace engine {

/// By the clock of the current app's device.
DateTime UtcNow();
DateTime LocalNow();

}
