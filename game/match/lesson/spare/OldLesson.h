#pragma once

#include "game/Namespaces.h"

namespace fue {

class FTUE;

/// The older lesson with all that it shows, for a match scene. It waits for its `Initialize`.
Ref<FTUE> MakeOldLesson();

}
