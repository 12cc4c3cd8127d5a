#pragma once

#include "game/ui/effects/SizeSlider.h"

namespace battle {

/// Moves a bar in one second, while the material of its fill shines.
Routine ShiningFill(Ref<SizeSlider> bar, float from, float to);

}
