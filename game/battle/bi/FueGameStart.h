#pragma once

#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace battle {

/// Reports that a new player's first match has begun. A match without an event is reported as an error instead.
void FueGameStart(const Text& tooltipText, const Text& stepName);

}
