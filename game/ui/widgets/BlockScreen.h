#pragma once

#include "game/Namespaces.h"

namespace ui {

/// The screen takes no touches while a tab changes. It comes free again whatever becomes of the caller.
void BlockScreen(double seconds = 0.6);

}
