#pragma once

#include "engine/ui/Label.h"
#include "game/marketplace/sell/SellState.h"

namespace marketplace {

/// Writes the state's header. Unless that is to happen at once, the old one fades out first.
void ShowHeader(const Ref<Label>& header, const SellState& state, bool fades);

}
